using Server.Battles;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Played;

/// <summary>A client that gives random commands while it is connected.</summary>
internal sealed class PlayingClient : ILocalPlayers
{
    private readonly PlayedMatch match;
    private readonly MatchMember member;
    private readonly MatchClient server;
    private readonly IDisposable beginning;
    private MatchServerLink? link;
    private RandomOrders? orders;
    private long? endTick;

    /// <summary>Whether this player continues to watch until the end, as after a defeat by one of many opponents.</summary>
    private bool isLookingOn;

    public PlayingClient(PlayedMatch match, MatchMember member)
    {
        (this.match, this.member) = (match, member);
        server = new MultiplayerManager(new LocalConnection(Accept, GetTime), GetTime).BeginMatch();
        server.Subscribe<Matching.Result>(MessageName.onReady, Load);
        beginning = server.Subscribe<LoadedTO>(MessageName.onProgressReady, loaded => Start(loaded.gameStartTime));
        server.Subscribe(MessageName.onSyncFail, () => corrections++);
        server.Connect(new("", 0, ""));
    }

    public Battle? battle { get; private set; }

    /// <summary>The states of the match on this client.</summary>
    public StateRecorder? stateRecorder { get; private set; }

    public Frames frames { get; } = new();

    /// <summary>The connection to the server.</summary>
    public BadConnection? line { get; private set; }

    /// <summary>Whether the process is running.</summary>
    public bool isAwake = true;

    /// <summary>The most ticks that the machine can play in a frame. Usually one is due.</summary>
    public int mostTicksPerFrame = int.MaxValue;

    /// <summary>Whether the network is available.</summary>
    public bool isReachable = true;
    public bool givesOrders = true;

    /// <summary>Whether the server has reported the result of the match to this player.</summary>
    public bool hasAnswer { get; private set; }

    public long person => member.person;

    /// <summary>
    /// The last tick up to which this client knows all commands. A player who has seen their own end and then loses the connection doesn't reconnect
    /// to see the rest.
    /// </summary>
    public long lastTick => endTick ?? battle!.tick;

    public byte seat => member.players[0];

    public bool hasWon => battle!.players.players[seat].values.winner;

    /// <summary>How often the server has told this client that its match differs from the others'.</summary>
    public int corrections { get; private set; }

    public void Update()
    {
        if (!isAwake) return;
        if (link == null) server.Update();
        else link.Update();
        if (battle == null) return;
        if (givesOrders && battle.status == Battle.Status.Started && battle.gameMod.values.isActive) orders!.GiveOrders();
        frames.Play(battle);
        if (isLookingOn && battle.isOver) End();
    }

    bool ILocalPlayers.IsLocalUser(long userId) => userId == member.person;

    private long GetTime() => match.now - 900_000;

    private void Accept(AcceptedLocalClient client)
    {
        if (!isReachable)
        {
            client.Close();
            return;
        }
        line = match.Accept(member, client);
        client.Send(new(MessageName.Connected));
    }

    private void Load(Matching.Result result)
    {
        link = new(server, new("", 0, ""), result.roomId);
        battle = new(SeededMatch.records.Create(result, result.CreateParameters()), new()
        {
            clock = link.clock,
            server = link,
            localPlayers = this,
            canSimulateMore = played => played < mostTicksPerFrame,
            createModule = (slot, battle) => slot == ModuleSlot.FogOfWar ? stateRecorder = new(battle) : null,
        });
        orders = new(battle, member.person, player => player.userInfo!.id == member.person);
        battle.Load();
        server.SetProgress(1, completed: true);
    }

    private void Start(long time)
    {
        beginning.Dispose(); // it is sent again after a reconnect
        link!.Attach(battle!);
        battle!.reports.onVictory += _ => End();
        battle.reports.onDefeat += _ => OnDefeat();
        battle.StartAt(time);
    }

    private void OnDefeat()
    {
        isLookingOn = battle!.battleRoyal != null;
        if (!isLookingOn) End();
    }

    private void End()
    {
        isLookingOn = false;
        endTick ??= line!.isSilent ? battle!.session.lastSyncTick : battle!.tick; // the client hasn't noticed yet that the connection is dead
        link!.EndGame().Changed += () => hasAnswer = true;
    }
}
