using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Network;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Connects a match with the server that leads it, from its first tick to its end.</summary>
public sealed class ServerLink : IMatchServer
{
    /// <summary>Milliseconds between two tries to come back.</summary>
    private const long Pause = 500;

    /// <summary>Milliseconds after which a server takes a silent client for lost.</summary>
    private const long TimeToNotice = 10_000;

    /// <summary>Milliseconds. A client that is sent away twice within them isn't wanted.</summary>
    private const long TimeToInsist = 30_000;

    /// <summary>Milliseconds. When a server opens to others or closes to them, nobody listens for a moment.</summary>
    private const long TimeToReopen = 5000;

    /// <summary>
    /// How many ticks an order can be late when it is told again on a new line. The server takes what is up to 180 ticks late, and the order is still
    /// on its way there.
    /// </summary>
    private const int LongestDelay = 165;

    /// <summary>
    /// Milliseconds from the last word that the server has heard until orders are lost for good. Soon after that it takes this client for lost, and
    /// the others don't go back for it any more. What is told again is still on its way then.
    /// </summary>
    private const long TimeToRepeat = 9500;

    private readonly MatchClient server;
    private readonly MatchAddress address;
    private readonly long roomId;

    /// <summary>What others have done before this client had noticed that the match has begun.</summary>
    private readonly List<NetworkPackage> early = [];

    /// <summary>What people here have ordered last. Whatever is underway when a line is lost never arrives.</summary>
    private readonly List<NetworkPackage> latestOrders = [];

    /// <summary>What this client hears before it has loaded the match.</summary>
    private readonly IDisposable[] listeners;
    private Battle? battle;
    private MatchEnd? end;

    /// <summary>When to look for the way back, and what to do there.</summary>
    private long? nextTry;
    private Action? onReturned;

    /// <summary>
    /// Whether the last line has fallen silent, and this client hasn't asked for its place in the match since. Where a line breaks, the server
    /// notices that as well, and doesn't wait for orders from there.
    /// </summary>
    private bool wasSilent;

    /// <summary>Since when there has been no way to the server.</summary>
    private long? lostTime;
    private long? sentAwayTime;

    /// <summary>Where a match ends that people only watch here, once the server has said so. Nothing more comes then.</summary>
    private long? lastTick;

    /// <summary>Since when nobody has listened at the server's place. A server takes its matches along.</summary>
    private long? goneSince;

    /// <summary>
    /// Whether nobody has listened at the server's place at some moment since this client was last in the match. If the server there doesn't know the
    /// match now, it has been started anew.
    /// </summary>
    private bool wasGone;

    public ServerLink(MatchClient server, MatchAddress address, long roomId)
    {
        (this.server, this.address, this.roomId) = (server, address, roomId);
        listeners =
        [
            server.Hear(MessageName.onNotifyGame, OnCommand),
            server.Hear<SpectatorsTO>(MessageName.onSpectators, watching => spectators = watching.count),
        ];
    }

    public IBattleClock clock => server.time;

    /// <summary>How many people watch this match.</summary>
    public int spectators { get; private set; }

    private bool isWatched => battle?.HasMode(Battle.Mode.Spectator) == true;

    /// <summary>From now on the match hears what the others do.</summary>
    public void Attach(Battle battle)
    {
        this.battle = battle;
        foreach (var command in early) battle.network.AddNetworkPackage(command, isLocal: false);
        server.Hear<SyncedTill>(MessageName.onSyncedTill, synced => battle.session.OnSyncedTill(synced.tick));
        server.Hear<SyncFailTO>(MessageName.onSyncFail, OnSyncFail);
        server.Hear<ClockTO>(MessageName.SetClock, OnClock);
        server.Hear(MessageName.onVictory, message => battle.reports.ConfirmVictory(message.idx));
        server.Hear(MessageName.onClose, OnClosed);
        server.Hear(MessageName.onOverload, () => battle.session.QuitDisconnected(BattleSession.Farewell.Overload));
        server.Hear(MessageName.Connected, OnConnected);
        server.Hear(MessageName.onDisconnect, OnLost);
        server.Hear(MessageName.Disconnected, OnSentAway);
    }

    /// <summary>Gives the link up, since the match hasn't come about.</summary>
    public void Abandon() => Array.ForEach(listeners, listener => listener.Dispose());

    /// <summary>The match is over for the people here. The server hears that once, and answers.</summary>
    public MatchEnd EndGame()
    {
        if (end != null) return end;
        end = new();
        server.Hear<BattleDropTO>(MessageName.onBattleDrop, end.Hear);
        server.Hear<HistoryListTO.HistoryItem>(MessageName.onBattleResults, end.Hear);
        ReportEnd();
        return end;
    }

    /// <summary>Once for each frame, before the match plays its ticks.</summary>
    public void Update()
    {
        server.Update(battle is { session.isOffline: false } ? battle.tick : 0);
        if (isWatched && (battle!.isOver || battle.tick >= lastTick)) battle.Quit(forced: false, withTimeout: true);
        if (nextTry == null || server.time.core.GetLocalTime() < nextTry) return;
        nextTry = null;
        server.Connect(server.address ?? address);
    }

    /// <summary>This client has left the match.</summary>
    public void Close() => server.Leave(roomId);

    private void OnCommand(Message message)
    {
        if (CommandText.Read(message.msg) is not { } command) return;
        if (battle == null) early.Add(command);
        else battle.network.AddNetworkPackage(command, isLocal: false);
    }

    /// <summary>The server may have refused what was ordered here, and doesn't want to hear that again.</summary>
    private void OnSyncFail(SyncFailTO fail)
    {
        latestOrders.Clear();
        battle!.session.OnSyncFail(new(fail.warnLevel, fail.reconnectTick));
    }

    /// <summary>Somebody who plays with nobody but computer players can stop the time. Whoever watches them sees that.</summary>
    private void OnClock(ClockTO time)
    {
        if (isWatched && time.isPaused) battle!.Pause(forced: true);
        else if (isWatched) battle!.Resume();
        battle!.clock.StartAt(time.gameStartTime);
    }

    /// <summary>Whoever watches is behind, and still sees the rest.</summary>
    private void OnClosed(Message message)
    {
        if (isWatched) lastTick = JSON.Deserialize<SyncedTill>(message.msg)?.tick ?? 0;
        else battle!.Quit(forced: false, withTimeout: true);
    }

    private void OnLost(Message loss)
    {
        if (lastTick != null) return;
        var now = server.time.core.GetLocalTime();
        goneSince = loss.msg == IMatchLine.NobodyListens ? goneSince ?? now : null;
        wasGone |= goneSince != null;
        wasSilent |= loss.msg == IMatchLine.Silence;
        if (now - goneSince >= TimeToReopen) GiveUp(BattleSession.Farewell.ServerGone);
        else LookForServer();
    }

    private void LookForServer()
    {
        if (end == null) battle!.session.OnDisconnected();
        else FindWayBack();
    }

    /// <summary>There is a new line. A player who has seen the end of the match comes back to it only to hear what it has brought.</summary>
    private void OnConnected()
    {
        lostTime = goneSince = nextTry = null;
        if (lastTick != null) return;
        if (end == null) onReturned?.Invoke();
        else if (!end.isComplete)
        {
            server.MatchReconnect(roomId, battle!.tick);
            ReportEnd();
        }
    }

    /// <summary>The farewell can be meant for an earlier line of this client, which the server has noticed only now. So it tries once more.</summary>
    private void OnSentAway()
    {
        var (now, last) = (server.time.core.GetLocalTime(), sentAwayTime);
        sentAwayTime = now;
        if (lastTick != null) return;
        if (now - last < TimeToInsist) GiveUp(wasGone ? BattleSession.Farewell.Restarted : BattleSession.Farewell.Closed);
        else LookForServer();
    }

    /// <summary>A player who has been away for too long has lost the match, so there is nothing to come back to.</summary>
    private void FindWayBack()
    {
        var now = server.time.core.GetLocalTime();
        var pause = lostTime == null && wasSilent ? 0 : Pause; // on a silent line the client has waited for seconds already
        lostTime ??= now;
        if (now - lostTime < PlayerStatus.GetLongestAbsence(battle!.setup.matchingResult) * 1000 + TimeToNotice) nextTry = now + pause;
        else GiveUp(BattleSession.Farewell.Unreachable);
    }

    /// <summary>
    /// There is no way back into the match. A player who still reads how it has ended stays there, and the line belongs to the game again, which asks
    /// for a new way.
    /// </summary>
    private void GiveUp(BattleSession.Farewell reason)
    {
        if (end == null) battle!.session.QuitDisconnected(reason);
        else Close();
    }

    /// <summary>
    /// Tells the server the orders that were lost with the last line: people fight on until they notice that it is silent. What the server knows it
    /// has just told, and so the match has that already.
    /// </summary>
    private void RepeatLostOrders()
    {
        if (server.time.core.GetLocalTime() - server.time.heardTime >= TimeToRepeat) return;
        ForgetOldOrders();
        foreach (var order in latestOrders)
            if (battle!.network.AddNetworkPackage(order, isLocal: false)) server.NotifyGame(order);
    }

    private void ForgetOldOrders()
    {
        var tick = (clock.now - battle!.clock.gameStartTime) / Module.ONE_TICK_TIME_MS;
        latestOrders.RemoveAll(order => order.header.tick < tick - LongestDelay);
    }

    void IMatchServer.SendCommand(NetworkPackage command)
    {
        ForgetOldOrders();
        latestOrders.Add(command);
        server.NotifyGame(command);
    }

    void IMatchServer.SetClock(long gameStartTime, bool isPaused) => server.SetClock(gameStartTime, isPaused);

    void IMatchServer.SendStateData(long tick, int hash) => server.SendStateData(tick, hash);

    void IMatchServer.OnSkillReverted(Player owner, long tick, int slotIndex) => server.OnSkillReverted(tick, slotIndex);

    void IMatchServer.Reconnect(Action onConnected)
    {
        onReturned = onConnected;
        FindWayBack();
    }

    /// <summary>The way only leads to a server that doesn't know this match when the one that has led it answers nobody.</summary>
    void IMatchServer.MatchReconnect(long lastTick, Action<string?> onComplete)
    {
        var mayRepeat = wasSilent;
        wasSilent = false;
        server.MatchReconnect(roomId, lastTick, error =>
        {
            if (string.IsNullOrEmpty(error))
            {
                wasGone = false;
                if (mayRepeat) RepeatLostOrders();
            }
            else if (!address.IsSameServer(server.address)) battle!.session.QuitDisconnected(BattleSession.Farewell.ServerLost);
            else if (wasGone) battle!.session.QuitDisconnected(BattleSession.Farewell.Restarted);
            onComplete(error);
        });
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
