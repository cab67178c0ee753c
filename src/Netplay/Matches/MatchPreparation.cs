using KX.Engine;
using VL2.Gameplay;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Leads a client from "play" into the running match, without any window: whoever shows something looks at it or listens. Matches of a server
/// and those on this machine alone take the same way.
/// </summary>
public sealed partial class MatchPreparation
{
    /// <summary>How many seconds people wait for others at most. Then computer players take the places of those who haven't come.</summary>
    public const int LongestSearch = 20;

    /// <summary>Seconds between two tries to come back into a match.</summary>
    private const float Pause = 0.5f;

    private readonly MatchClient? server;
    private readonly OpponentSearch? search;
    private readonly Matching.Parameters parameters;
    private readonly Func<Battle> load;

    private MatchAddress address = null!;

    /// <summary>The match to load, once nobody is missing there any more.</summary>
    private Matching.Result? final;

    /// <summary>A match that can't be shown yet.</summary>
    private Battle? hidden;
    private IDisposable[] listeners = []; // until the match begins
    private ServerLink? link;
    private long? startTime;

    /// <summary>The match goes on without the player, so nobody there waits for them, and there is no other to look for.</summary>
    private bool isUnderway => way is Way.Return or Way.Watch;

    /// <summary>The match has begun without this client, which has yet to hear what has happened there.</summary>
    private bool isReturning;

    /// <summary>At which <see cref="age"/> to try the way back once more.</summary>
    private float? nextTry;

    /// <summary>What the player wants to watch, before it is known who plays there.</summary>
    private SpectateTO? wish;

    /// <param name="load">Builds the match, in which a client can do what it likes; the link leads to the others.</param>
    public MatchPreparation(MatchClient server, Matching.Parameters parameters, Func<Matching.Result, ServerLink, Battle> load)
    {
        (this.server, this.parameters) = (server, parameters);
        search = new(server, parameters);
        search.Found += OnFound;
        search.Left += OnOpponentLeft;
        search.FriendGone += LeaveWithout;
        this.load = () => load(final!, link = new(server, address, final!.roomId));
    }

    /// <summary>Prepares a match on this machine alone: it is known who plays, and nobody else has to load it.</summary>
    public MatchPreparation(Matching.Result known, Matching.Parameters parameters, Func<Battle> load)
    {
        (this.parameters, this.load) = (parameters, load);
        (final, state) = (known, State.Loading);
    }

    /// <summary>What the match needs can still be on its way here. If it will never come, that is thrown.</summary>
    public Func<Matching.Result, bool> canLoad { private get; init; } = _ => true;

    /// <summary>
    /// Begins to paint what will be seen of the match. Others wait for it, so this comes before the match is loaded: both can be done at the same
    /// time.
    /// </summary>
    public Action<Matching.Result> paint { private get; init; } = _ => { };

    /// <summary>Whether all is there to see the match at once.</summary>
    public Func<bool> canShow { private get; init; } = () => true;

    public event Action<State>? Changed;

    public State state { get; private set; }

    /// <summary>Once the player has left.</summary>
    public Reason? reason { get; private set; }

    /// <summary>With whom the player wanted to fight side by side, if they have left because of them.</summary>
    public long missingFriend { get; private set; }

    /// <summary>How the player comes into the match. On this machine alone nobody has to be found, and it stays the first one.</summary>
    public Way way { get; private set; }

    /// <summary>Other people have lost a match because the player has left.</summary>
    public bool hasLeftOthers { get; private set; }

    /// <summary>Somebody has gone whom the player was about to meet: the search began anew.</summary>
    public bool wasLeft { get; private set; }

    /// <summary>How many seconds the player has been on the way.</summary>
    public float age { get; private set; }

    /// <summary>How many seconds the server has been looking for others.</summary>
    public float searchTime => search?.time ?? 0;

    /// <summary>Who plays where, as soon as that is known.</summary>
    public Matching.Result? result => final ?? search?.found;

    /// <summary>Who is there already, while the server still looks for others.</summary>
    public Matching.Result? company => search?.company;

    /// <summary>How far each of them has loaded the match.</summary>
    public ProgressData progress { get; private set; } = new();

    /// <summary>Once it is loaded.</summary>
    public Battle? battle { get; private set; }

    /// <summary>Looks for others on a match server.</summary>
    public void Search(MatchAddress address)
    {
        if (server == null || state != State.Matching) return; // the player has gone meanwhile
        Listen(address);
        search!.Begin(address);
    }

    /// <summary>
    /// Leads back into a match that has begun, as when the game was killed in the middle of it. Whoever has no seat there looks on.
    /// </summary>
    public void Return(Matching.Result match, MatchAddress address)
    {
        Listen(address);
        (final, isReturning, way) = (match, true, match.spectators.Length > 0 ? Way.Watch : Way.Return);
        Change(State.Loading);
    }

    /// <summary>Leads into a match on which the people of a room have agreed.</summary>
    public void Enter(Matching.Result match, MatchAddress address)
    {
        Listen(address);
        (final, way) = (match, Way.Room);
        Change(State.Loading);
    }

    /// <summary>Leads to a match that others play, to look on. The server tells which that is, and whether it can be.</summary>
    public void Watch(SpectateTO wish, MatchAddress address)
    {
        Listen(address);
        listeners = [.. listeners, server!.Hear<SpectateJoinTO>(MessageName.onSpectateJoin, OnAnswer)];
        (this.wish, isReturning, way) = (wish, true, Way.Watch);
        if (server.isWelcome) server.Spectate(wish);
        else server.Connect(address);
    }

    private void Listen(MatchAddress address)
    {
        this.address = address;
        listeners =
        [
            .. search!.Listen(),
            server!.Hear(MessageName.Connected, OnConnected),
            server.HearMatch(MessageName.onReady, OnReady),
            server.Hear<ProgressData>(MessageName.onProgressUpdate, OnProgress),
            server.Hear<LoadedTO>(MessageName.onProgressReady, loaded => startTime = loaded.gameStartTime),
            server.Hear(MessageName.onOverload, () => Leave(Reason.NotLoaded)),
            server.Hear(MessageName.onDisconnect, OnLost),
            server.Hear(MessageName.Disconnected, () => Leave(Reason.SentAway)),
        ];
    }

    /// <summary>Once for each frame until the match has started.</summary>
    public void Update(float elapsed)
    {
        server?.Update();
        age += elapsed;
        if (age >= nextTry)
        {
            nextTry = null;
            server!.Connect(server.address ?? address);
        }
        if (state is State.Matching or State.Found) search!.Update(elapsed);
        else if (state == State.Loading) Load();
        else if (state == State.WaitingForOthers && !isReturning && startTime is { } time) Start(time);
    }

    /// <summary>The one way out, whatever has happened so far.</summary>
    public void Leave(Reason reason = Reason.WentBack)
    {
        if (state is State.Started or State.Left) return;
        this.reason = reason;
        var isOwnDoing = reason is Reason.WentBack or Reason.SentAway;
        hasLeftOthers = isOwnDoing && state != State.Matching && way == Way.Search && result!.isShared;
        StopListening();
        server?.Leave();
        Unload();
        Change(State.Left);
    }

    private void OnFound()
    {
        if (state <= State.Found) Change(State.Found);
    }

    private void OnOpponentLeft()
    {
        if (state == State.Found) BeginAnew();
    }

    private void OnReady(Matching.Result match)
    {
        if (state > State.Found) return;
        final = match;
        Change(State.Loading);
    }

    private void OnProgress(ProgressData loaded)
    {
        if (state is not (State.Loading or State.WaitingForOthers)) return; // it is about a match that has been given up
        progress = loaded;
        var lost = Array.FindAll(loaded.items, player => !player.connected && player.userId > 0);
        if (Array.Exists(lost, player => (battle ?? hidden)?.host.profile.IsLocalUser(player.userId) == true)) Leave(Reason.SentAway);
        else if (Array.Find(lost, player => IsFriend(player.userId)).userId is not 0 and var friend) LeaveWithout(friend);
        else if (lost.Length > 0 && !isUnderway) SearchAnew();
    }

    private bool IsFriend(long person) => ChatRoomName.ReadPair(parameters.group) is var (one, other) && (person == one || person == other);

    /// <summary>Whoever has come to fight beside a friend chooses anew.</summary>
    private void LeaveWithout(long friend)
    {
        missingFriend = friend;
        Leave(Reason.FriendGone);
    }

    private void OnLost(Message loss)
    {
        if (way == Way.Return && loss.msg != IMatchLine.NobodyListens && age < PlayerStatus.GetLongestAbsence(final!)) TryAgain();
        else if (isUnderway) Leave(Reason.LineLost);
        else if (state == State.WaitingForOthers && !isReturning) ComeBack();
        else if (state != State.Matching) SearchAnew();
        else if (search!.isLineNew) Leave(Reason.LineLost);
        else search.Begin(address);
    }

    /// <summary>A line that was lost in the match can be lost on the way back, too. The player's place there is kept for a while.</summary>
    private void TryAgain() => (isReturning, nextTry) = (true, age + Pause);

    /// <summary>Players who have loaded the match come back to it once: the others may have begun, and it would count as a defeat.</summary>
    private void ComeBack()
    {
        isReturning = true;
        server!.Connect(address);
    }

    private void OnConnected()
    {
        address = server!.address!; // it can be another server
        if (!isReturning) search!.Ask();
        else if (battle != null) AskForMissed();
        else if (wish != null) server!.Spectate(wish);
    }

    private void OnAnswer(SpectateJoinTO answer)
    {
        if (answer.error != "") Leave(answer.error == SpectateJoinTO.Full ? Reason.TooMany : Reason.TooLate);
    }

    /// <summary>All that has happened in the match so far comes before its first tick is played here.</summary>
    private void AskForMissed()
    {
        server!.MatchReconnect(final!.roomId, lastTick: 0, OnReturned);
        server.SetProgress(1, completed: true); // that can have been lost with the line
    }

    /// <param name="error">Why there is no such match any more, if so.</param>
    private void OnReturned(string? error)
    {
        isReturning = false;
        if (string.IsNullOrEmpty(error)) return;
        if (isUnderway) Leave(Reason.TooLate);
        else SearchAnew();
    }

    /// <summary>The player can't help it that it doesn't come to this match.</summary>
    private void SearchAnew()
    {
        if (way == Way.Room)
        {
            Leave(Reason.CalledOff);
            return;
        }
        BeginAnew();
        search!.Begin(address);
    }

    private void BeginAnew()
    {
        Unload();
        link?.Abandon();
        search!.Forget();
        (battle, link, final, startTime) = (null, null, null, null);
        progress = new();
        wasLeft = true;
        isReturning = false;
        Change(State.Matching);
    }

    private void Load()
    {
        Report(hidden == null ? 0.1f : 0.5f);
        try
        {
            if (!canLoad(final!)) return;
            if (hidden == null)
            {
                paint(final!);
                hidden = load();
            }
            if (!canShow()) return;
            (battle, hidden) = (hidden, null);
        }
        catch (Exception error)
        {
            Log.Error($"No match can begin on map {final!.mapId}: {error.Message}", error);
            Leave(Reason.NotLoaded);
            return;
        }
        Report(1);
        if (server == null) startTime = battle.clock.GetTimeToMatchStart(useTimeout: !parameters.withoutGameplayTimeout);
        else if (isUnderway && server.isWelcome) AskForMissed();
        else if (isUnderway) server.Connect(address);
        Change(State.WaitingForOthers);
    }

    /// <summary>Tells the others how far the match is loaded. Where nobody waits for this client, all are as far as it is.</summary>
    private void Report(float value)
    {
        if (server != null && !isUnderway) server.SetProgress(value, completed: value == 1);
        else progress = new()
        {
            items = [.. final!.connectedPlayers.Select(player => new ProgressData.Item { userId = player.user.id, value = value, connected = true })],
        };
    }

    private void Unload()
    {
        (battle ?? hidden)?.Unload();
        hidden = null;
    }

    private void Start(long time)
    {
        StopListening();
        link?.Attach(battle!);
        battle!.StartAt(time);
        Change(State.Started);
    }

    private void StopListening()
    {
        foreach (var listener in listeners) listener.Dispose();
    }

    private void Change(State next)
    {
        state = next;
        Changed?.Invoke(next);
    }
}
