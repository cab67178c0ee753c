using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Connects a match with the server that leads it, from its first tick to its end.</summary>
public sealed class ServerLink : IMatchServer
{
    /// <summary>Milliseconds between two tries to come back.</summary>
    private const long Pause = 500;

    /// <summary>Milliseconds after which a server takes a silent client for lost.</summary>
    private const long TimeToNotice = 10_000;

    /// <summary>Milliseconds. Who is sent away twice within them isn't wanted.</summary>
    private const long TimeToInsist = 30_000;

    private readonly MultiplayerManager server;
    private readonly MatchAddress address;
    private readonly long roomId;

    /// <summary>What others have done before this client had noticed that the match has begun.</summary>
    private readonly List<NetworkPackage> early = [];

    private Battle? battle;
    private (long time, Action onConnected)? nextTry;
    private MatchEnd? end;

    /// <summary>Since when there has been no way to the server.</summary>
    private long? lostTime;
    private long? sentAwayTime;

    public ServerLink(MultiplayerManager server, MatchAddress address, long roomId)
    {
        (this.server, this.address, this.roomId) = (server, address, roomId);
        server.onNotifyGame = early.Add;
    }

    public IBattleClock clock => server.time;

    /// <summary>From now on the match hears what the others do.</summary>
    public void Attach(Battle battle)
    {
        this.battle = battle;
        foreach (var command in early) Add(command);
        server.onNotifyGame = Add;
        server.onSyncedTill = battle.session.OnSyncedTill;
        server.onSyncFail = battle.session.OnSyncFail;
        server.onClock = time => battle.clock.StartAt(time.gameStartTime);
        server.onVictory = battle.reports.ConfirmVictory;
        server.onClose = () => battle.Quit(forced: false, withTimeout: true);
        server.onDisconnectFromServer = OnLost;
        server.onSentAway = OnSentAway;

        void Add(NetworkPackage command) => battle.network.AddNetworkPackage(command, isLocal: false);
    }

    /// <summary>The match is over for the people here. The server hears that once, and answers.</summary>
    public MatchEnd EndGame()
    {
        if (end != null) return end;
        end = new();
        (server.onBattleDrop, server.onEndGame) = (end.Hear, end.Hear);
        ReportEnd();
        return end;
    }

    /// <summary>Once for each frame, before the match plays its ticks.</summary>
    public void Update()
    {
        server.Update(battle is { tick: > 0, session.isOffline: false } ? battle.tick : null);
        if (nextTry is not { } way || server.time.core.GetLocalTime() < way.time) return;
        nextTry = null;
        server.onConnected = () =>
        {
            lostTime = null;
            way.onConnected();
            if (end is { isComplete: false }) ReportEnd();
        };
        server.Connect(address);
    }

    /// <summary>This client has left the match.</summary>
    public void Close()
    {
        nextTry = null;
        server.Disconnect();
    }

    /// <summary>Who has seen the end of the match comes back only to hear what it has brought.</summary>
    private void OnLost()
    {
        if (end == null) battle!.session.OnDisconnected();
        else if (!end.isComplete) FindWayBack(() => { });
    }

    /// <summary>That can be meant for an earlier line of this client, which the server has noticed only now. So it tries once more.</summary>
    private void OnSentAway()
    {
        var (now, last) = (server.time.core.GetLocalTime(), sentAwayTime);
        sentAwayTime = now;
        if (now - last < TimeToInsist) battle!.session.QuitDisconnected(BattleSession.Farewell.Closed);
        else OnLost();
    }

    /// <summary>Who has been away for too long has lost the match, so there is nothing to come back to.</summary>
    private void FindWayBack(Action onConnected)
    {
        var now = server.time.core.GetLocalTime();
        lostTime ??= now;
        if (now - lostTime < PlayerStatus.playerTimeoutAfterDisconnect * 1000 + TimeToNotice) nextTry = (now + Pause, onConnected);
        else battle!.session.QuitDisconnected(BattleSession.Farewell.Unreachable);
    }

    void IMatchServer.SendCommand(NetworkPackage command) => server.NotifyGame(command);

    void IMatchServer.SetClock(long gameStartTime, bool isPaused) => server.SetClock(gameStartTime, isPaused);

    void IMatchServer.SendStateData(long tick, int hash) => server.SendStateData(tick, hash);

    void IMatchServer.OnSkillReverted(Player owner, long tick, int slotIndex) => server.OnSkillReverted(tick, slotIndex);

    void IMatchServer.Reconnect(Action onConnected) => FindWayBack(onConnected);

    void IMatchServer.MatchReconnect(long lastTick, Action<string?> onComplete)
    {
        server.onSyncComplete = onComplete;
        server.MatchReconnect(roomId, lastTick);
    }

    /// <summary>Once more, if the line was lost before the server has answered.</summary>
    private void ReportEnd()
    {
        var results = battle!.results;
        var report = new BattleResultsTO { localStatus = results.localStatus, defeatStatus = results.defeatStatus, tick = battle.tick };
        foreach (var player in battle.players.localPlayers)
            if (player.isLocalNotBot) server.EndGame(player.userInfo!.messageChannelIdx, report);
    }
}
