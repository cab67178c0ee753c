using KX.Engine;
using VL2.Gameplay;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Leads the player into a match: finds opponents if necessary, loads the match, and waits until it starts. This class has no user interface: screens
/// read its state or listen to its events.
/// </summary>
public sealed partial class MatchPreparation
{
    /// <summary>The maximum time in seconds to search for opponents. Then computer players take the free places.</summary>
    public const int LongestSearch = 20;

    /// <summary>Seconds between two attempts to reconnect.</summary>
    private const float Pause = 0.5f;

    private readonly MatchClient? server;
    private readonly OpponentSearch? search;
    private readonly Matching.Parameters parameters;
    private readonly Func<Battle> load;

    private MatchAddress address = null!;

    /// <summary>The match to load; null before loading begins.</summary>
    private Matching.Result? final;

    /// <summary>The loaded match, until everything is ready to show it.</summary>
    private Battle? hidden;
    private IDisposable[] listeners = []; // disposed when the match begins or the player leaves
    private MatchServerLink? link;
    private long? startTime;

    /// <summary>Whether the match already runs without the player. Then nobody waits for them, and no other match is searched for.</summary>
    private bool isUnderway => joinMode is JoinMode.Return or JoinMode.Watch;

    /// <summary>Whether this client still has to receive the earlier commands of the match before it can start.</summary>
    private bool isReturning;

    /// <summary>The <see cref="age"/> at which to reconnect.</summary>
    private float? nextTry;

    /// <summary>The request to watch a match; null if there is none.</summary>
    private SpectateTO? request;

    /// <param name="load">Builds the match. The link connects it with the other players.</param>
    public MatchPreparation(MatchClient server, Matching.Parameters parameters, Func<Matching.Result, MatchServerLink, Battle> load)
    {
        (this.server, this.parameters) = (server, parameters);
        search = new(server, parameters);
        search.Found += OnFound;
        search.Left += OnOpponentLeft;
        search.FriendGone += LeaveWithout;
        this.load = () => load(final!, link = new(server, address, final!.roomId));
    }

    /// <summary>Prepares a match on this machine only. Its players are known, and nobody else has to load it.</summary>
    public MatchPreparation(Matching.Result known, Matching.Parameters parameters, Func<Battle> load)
    {
        (this.parameters, this.load) = (parameters, load);
        (final, state) = (known, State.Loading);
    }

    /// <summary>Whether everything that is needed to load the match is available. Throws if the match can't be loaded.</summary>
    public Func<Matching.Result, bool> canLoad { private get; init; } = _ => true;

    /// <summary>
    /// Starts to paint the landscape of the match in the background. It is called before the match is loaded, so that both happen at the same time.
    /// </summary>
    public Action<Matching.Result> paint { private get; init; } = _ => { };

    /// <summary>Whether everything is ready to show the match.</summary>
    public Func<bool> canShow { private get; init; } = () => true;

    public event Action<State>? Changed;

    public State state { get; private set; }

    /// <summary>Null until the player has left.</summary>
    public Reason? reason { get; private set; }

    /// <summary>The id of the friend because of whom the player has left; see <see cref="Reason.FriendGone"/>.</summary>
    public long missingFriend { get; private set; }

    /// <summary>
    /// How the player gets into the match. For a match on this machine only, it is always <see cref="JoinMode.Search"/>, although nothing is searched
    /// for.
    /// </summary>
    public JoinMode joinMode { get; private set; }

    /// <summary>Whether the player has left after opponents were found, so that these people have to search again.</summary>
    public bool hasLeftOthers { get; private set; }

    /// <summary>Whether the search has started again because a match couldn't begin, for example because an opponent has left.</summary>
    public bool hasRestarted { get; private set; }

    /// <summary>Seconds since the preparation began.</summary>
    public float age { get; private set; }

    /// <summary>Seconds for which the server has searched for opponents.</summary>
    public float searchTime => search?.time ?? 0;

    /// <summary>The match with its players; null until they are known.</summary>
    public Matching.Result? result => final ?? search?.found;

    /// <summary>The players found so far, while the server still searches for others.</summary>
    public Matching.Result? company => search?.company;

    /// <summary>How far each player has loaded the match.</summary>
    public ProgressData progress { get; private set; } = new();

    /// <summary>The loaded match; null until it can be shown.</summary>
    public Battle? battle { get; private set; }

    /// <summary>Searches for opponents on a match server.</summary>
    public void Search(MatchAddress address)
    {
        if (server == null || state != State.Matching) return; // the player has gone meanwhile
        Listen(address);
        search!.Begin(address);
    }

    /// <summary>Joins a match that is already running, as a player who returns or as a spectator.</summary>
    public void Return(Matching.Result match, MatchAddress address)
    {
        Listen(address);
        (final, isReturning, joinMode) = (match, true, match.spectators.Length > 0 ? JoinMode.Watch : JoinMode.Return);
        Change(State.Loading);
    }

    /// <summary>Enters a match arranged in a room.</summary>
    public void Enter(Matching.Result match, MatchAddress address)
    {
        Listen(address);
        (final, joinMode) = (match, JoinMode.Room);
        Change(State.Loading);
    }

    /// <summary>
    /// Joins a match of other players as a spectator. The server responds with the match, or with the reason why this isn't possible.
    /// </summary>
    public void Watch(SpectateTO request, MatchAddress address)
    {
        Listen(address);
        listeners = [.. listeners, server!.Subscribe<SpectateJoinTO>(MessageName.onSpectateJoin, OnAnswer)];
        (this.request, isReturning, joinMode) = (request, true, JoinMode.Watch);
        if (server.isAccepted) server.Spectate(request);
        else server.Connect(address);
    }

    private void Listen(MatchAddress address)
    {
        this.address = address;
        listeners =
        [
            .. search!.Listen(),
            server!.Subscribe(MessageName.Connected, OnConnected),
            server.SubscribeToMatch(MessageName.onReady, OnReady),
            server.Subscribe<ProgressData>(MessageName.onProgressUpdate, OnProgress),
            server.Subscribe<LoadedTO>(MessageName.onProgressReady, loaded => startTime = loaded.gameStartTime),
            server.Subscribe(MessageName.onOverload, () => Leave(Reason.NotLoaded)),
            server.Subscribe(MessageName.onDisconnect, OnLost),
            server.Subscribe(MessageName.Disconnected, () => Leave(Reason.SentAway)),
        ];
    }

    /// <summary>Called once per frame until the match has started.</summary>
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

    /// <summary>Leaves the preparation. Does nothing once the match has started.</summary>
    public void Leave(Reason reason = Reason.WentBack)
    {
        if (state is State.Started or State.Left) return;
        this.reason = reason;
        var isOwnDecision = reason == Reason.WentBack || (reason == Reason.SentAway && !isReturning); // a restarted server knows nobody
        hasLeftOthers = isOwnDecision && state != State.Matching && joinMode == JoinMode.Search && result!.isShared;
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
        if (state == State.Found) Restart();
    }

    private void OnReady(Matching.Result match)
    {
        if (state > State.Found) return;
        final = match;
        Change(State.Loading);
    }

    private void OnProgress(ProgressData loaded)
    {
        if (state is not (State.Loading or State.WaitingForOthers)) return; // a late message about an earlier match
        progress = loaded;
        var lost = Array.FindAll(loaded.items, player => !player.connected && player.userId > 0);
        if (Array.Exists(lost, player => (battle ?? hidden)?.host.localPlayers.IsLocalUser(player.userId) == true)) Leave(Reason.SentAway);
        else if (Array.Find(lost, player => IsFriend(player.userId)).userId is not 0 and var friend) LeaveWithout(friend);
        else if (lost.Length > 0 && !isUnderway) SearchAnew();
    }

    private bool IsFriend(long person) => ChatRoomName.ReadPair(parameters.group) is var (one, other) && (person == one || person == other);

    /// <summary>Leaves, so that the player can choose again what to play without the friend.</summary>
    private void LeaveWithout(long friend)
    {
        missingFriend = friend;
        Leave(Reason.FriendGone);
    }

    private void OnLost(Message loss)
    {
        if (joinMode == JoinMode.Return && loss.msg != IMatchConnection.NobodyListens && age < PlayerStatus.GetReconnectTimeout(final!)) TryAgain();
        else if (isUnderway) Leave(Reason.ConnectionLost);
        else if (state == State.WaitingForOthers && !isReturning) Reconnect();
        else if (state != State.Matching) SearchAnew();
        else if (search!.isConnectionNew) Leave(Reason.ConnectionLost);
        else search.Begin(address);
    }

    /// <summary>Schedules another attempt to return to a running match. The server keeps the player's place there for a while.</summary>
    private void TryAgain() => (isReturning, nextTry) = (true, age + Pause);

    /// <summary>
    /// Called when the connection is lost after the match was loaded. Reconnects, because the other players may have begun already, and leaving would
    /// then count as a defeat.
    /// </summary>
    private void Reconnect()
    {
        isReturning = true;
        server!.Connect(address);
    }

    private void OnConnected()
    {
        address = server!.address!; // the client may have been sent to another server
        if (!isReturning) search!.Ask();
        else if (battle != null) RequestMissed();
        else if (request != null) server!.Spectate(request);
    }

    private void OnAnswer(SpectateJoinTO answer)
    {
        if (answer.error != "") Leave(answer.error == SpectateJoinTO.Full ? Reason.TooMany : Reason.TooLate);
    }

    /// <summary>Requests all commands since the start of the match. They arrive before the first tick is played here.</summary>
    private void RequestMissed()
    {
        server!.MatchReconnect(final!.roomId, lastTick: 0, OnReturned);
        server.SetProgress(1, completed: true); // the last message can have been lost with the connection
    }

    /// <param name="error">Why the player can't join the match; null or empty if they can.</param>
    private void OnReturned(string? error)
    {
        isReturning = false;
        if (string.IsNullOrEmpty(error)) return;
        if (isUnderway) Leave(Reason.TooLate);
        else SearchAnew();
    }

    /// <summary>Searches for other opponents after a match has failed. If the match is from a room, it is called off instead.</summary>
    private void SearchAnew()
    {
        if (joinMode == JoinMode.Room)
        {
            Leave(Reason.CalledOff);
            return;
        }
        Restart();
        search!.Begin(address);
    }

    private void Restart()
    {
        Unload();
        link?.Abandon();
        search!.Forget();
        (battle, link, final, startTime) = (null, null, null, null);
        progress = new();
        hasRestarted = true;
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
        else if (isUnderway && server.isAccepted) RequestMissed();
        else if (isUnderway) server.Connect(address);
        Change(State.WaitingForOthers);
    }

    /// <summary>
    /// Sends the loading progress to the other players. If nobody waits for this client, its own progress is shown for all players.
    /// </summary>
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
