using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Network;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Connects a match with its server, and reconnects if the connection is lost.</summary>
public sealed class MatchServerLink : IMatchServer
{
    /// <summary>Milliseconds between two attempts to reconnect.</summary>
    private const long Pause = 500;

    /// <summary>Milliseconds after which a server treats a silent client as lost.</summary>
    private const long TimeToNotice = 10_000;

    /// <summary>If the server disconnects this client twice within this time in milliseconds, the client gives up.</summary>
    private const long TimeToInsist = 30_000;

    /// <summary>
    /// The client gives up the match after its connections have been refused for this many milliseconds. It doesn't give up at once, because the
    /// server's port is also closed for a moment when its owner changes whether other machines can connect.
    /// </summary>
    private const long TimeToReopen = 5000;

    /// <summary>
    /// How many ticks late an order can be to be sent again after a reconnect. The server refuses orders that are 180 ticks late, so this leaves 15
    /// ticks for the transfer.
    /// </summary>
    private const int LongestDelay = 165;

    /// <summary>
    /// Lost orders are only sent again if the last report that the server has confirmed is younger than this, in milliseconds. About ten seconds
    /// after a client's last report, the server stops waiting for its orders. The difference is left for the transfer.
    /// </summary>
    private const long TimeToRepeat = 9500;

    private readonly MatchClient server;
    private readonly MatchAddress address;
    private readonly long roomId;

    /// <summary>Commands that have arrived before <see cref="Attach"/>.</summary>
    private readonly List<NetworkPackage> early = [];

    /// <summary>The latest orders of the players at this machine. They may have to be sent again after a lost connection.</summary>
    private readonly List<NetworkPackage> latestOrders = [];

    /// <summary>The listeners that are needed even before <see cref="Attach"/>.</summary>
    private readonly IDisposable[] listeners;
    private Battle? battle;
    private MatchEndResponse? end;

    /// <summary>The time of the next attempt to reconnect; null if none is needed.</summary>
    private long? nextTry;
    private Action? onReturned;

    /// <summary>
    /// Whether a connection has timed out since this client was last in the match. Then lost orders can be sent again, because the server may still
    /// wait for them. If a connection breaks instead, the server notices it and stops waiting.
    /// </summary>
    private bool wasSilent;

    /// <summary>The time at which this client began to reconnect; null while it is connected.</summary>
    private long? lostTime;
    private long? sentAwayTime;

    /// <summary>
    /// The tick up to which a spectator can watch the match; null until the server has sent it. From then on, no connection is needed.
    /// </summary>
    private long? lastTick;

    /// <summary>The time since which connections to the server's address have been refused; null if they aren't.</summary>
    private long? goneSince;

    /// <summary>
    /// Whether connections to the server's address have been refused at any time since this client was last in the match, by the machine itself or by
    /// a proxy in front of the server. If the server doesn't know the match afterwards, it has been restarted. Always false for a server with a
    /// certificate: that one changes with a restart, and the server itself refuses clients if too many come from one address.
    /// </summary>
    private bool wasGone;

    public MatchServerLink(MatchClient server, MatchAddress address, long roomId)
    {
        (this.server, this.address, this.roomId) = (server, address, roomId);
        listeners =
        [
            server.Subscribe(MessageName.onNotifyGame, OnCommand),
            server.Subscribe<SpectatorsTO>(MessageName.onSpectators, watching => spectators = watching.count),
        ];
    }

    public IBattleClock clock => server.time;

    /// <summary>How many people watch this match.</summary>
    public int spectators { get; private set; }

    private bool isSpectating => battle?.HasMode(Battle.Mode.Spectator) == true;

    /// <summary>Connects the loaded match, which from now on receives the commands of the other players.</summary>
    public void Attach(Battle battle)
    {
        this.battle = battle;
        foreach (var command in early) battle.network.AddNetworkPackage(command, isLocal: false);
        server.Subscribe<SyncedTill>(MessageName.onSyncedTill, synced => battle.session.OnSyncedTill(synced.tick));
        server.Subscribe<SyncFailTO>(MessageName.onSyncFail, OnSyncFail);
        server.Subscribe<ClockTO>(MessageName.SetClock, OnClock);
        server.Subscribe(MessageName.onVictory, message => battle.reports.ConfirmVictory(message.idx));
        server.Subscribe(MessageName.onClose, OnClosed);
        server.Subscribe(MessageName.onOverload, () => battle.session.QuitDisconnected(MultiplayerSession.AbortReason.Overload));
        server.Subscribe(MessageName.Connected, OnConnected);
        server.Subscribe(MessageName.onDisconnect, OnLost);
        server.Subscribe(MessageName.Disconnected, OnSentAway);
    }

    /// <summary>Drops the link to a match that hasn't begun.</summary>
    public void Abandon() => Array.ForEach(listeners, listener => listener.Dispose());

    /// <summary>
    /// Reports to the server that the match is over for the players at this machine. Further calls report nothing. The response arrives later in the
    /// returned object.
    /// </summary>
    public MatchEndResponse EndGame()
    {
        if (end != null) return end;
        end = new();
        server.Subscribe<BattleDropTO>(MessageName.onBattleDrop, end.Handle);
        server.Subscribe<HistoryListTO.HistoryItem>(MessageName.onBattleResults, end.Handle);
        ReportEnd();
        return end;
    }

    /// <summary>Called once per frame, before the match plays its ticks.</summary>
    public void Update()
    {
        server.Update(battle is { session.isOffline: false } ? battle.tick : 0);
        if (isSpectating && (battle!.isOver || battle.tick >= lastTick)) battle.Quit(forced: false, withTimeout: true);
        if (nextTry == null || server.time.core.GetLocalTime() < nextTry) return;
        nextTry = null;
        server.Connect(server.address ?? address);
    }

    /// <summary>Leaves the match.</summary>
    public void Close() => server.Leave(roomId);

    private void OnCommand(Message message)
    {
        if (CommandHex.Read(message.msg) is not { } command) return;
        if (battle == null) early.Add(command);
        else battle.network.AddNetworkPackage(command, isLocal: false);
    }

    /// <summary>
    /// Called when the server wants this client's match to be corrected. The server may have refused the latest orders, so they must not be sent
    /// again.
    /// </summary>
    private void OnSyncFail(SyncFailTO fail)
    {
        latestOrders.Clear();
        battle!.session.OnSyncFail(new(fail.warnLevel, fail.reconnectTick));
    }

    /// <summary>Follows the clock of the match. Spectators also follow its pauses.</summary>
    private void OnClock(ClockTO time)
    {
        if (isSpectating && time.isPaused) battle!.Pause(forced: true);
        else if (isSpectating) battle!.Resume();
        battle!.clock.StartAt(time.gameStartTime);
    }

    /// <summary>Ends the match. Spectators see the match with a delay, and can still watch the rest.</summary>
    private void OnClosed(Message message)
    {
        if (isSpectating) lastTick = JSON.Deserialize<SyncedTill>(message.msg)?.tick ?? 0;
        else battle!.Quit(forced: false, withTimeout: true);
    }

    private void OnLost(Message loss)
    {
        if (lastTick != null) return;
        var now = server.time.core.GetLocalTime();
        goneSince = loss.msg == IMatchConnection.NobodyListens ? goneSince ?? now : null;
        wasGone |= address.certificate == null && (goneSince != null || loss.msg == IMatchConnection.NoWelcome);
        wasSilent |= loss.msg == IMatchConnection.Silence;
        if (now - goneSince >= TimeToReopen) GiveUp(MultiplayerSession.AbortReason.ServerGone);
        else LookForServer();
    }

    private void LookForServer()
    {
        if (end == null) battle!.session.OnDisconnected();
        else FindWayBack();
    }

    /// <summary>
    /// Returns to the match on a new connection. If the match is already over for the player, the client only asks for the results that it hasn't
    /// received yet.
    /// </summary>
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

    /// <summary>
    /// Called when the server has disconnected this client. Reconnects once, because the server may have confused this connection with an earlier
    /// one. If the server soon disconnects the client again, the client gives up.
    /// </summary>
    private void OnSentAway()
    {
        var (now, last) = (server.time.core.GetLocalTime(), sentAwayTime);
        sentAwayTime = now;
        if (lastTick != null) return;
        if (now - last < TimeToInsist) GiveUp(wasGone ? MultiplayerSession.AbortReason.Restarted : MultiplayerSession.AbortReason.Closed);
        else LookForServer();
    }

    /// <summary>Schedules a reconnect, or gives up: a player who has been away for too long has lost the match.</summary>
    private void FindWayBack()
    {
        var now = server.time.core.GetLocalTime();
        var pause = lostTime == null && wasSilent ? 0 : Pause; // after a timeout the client has waited for seconds already
        lostTime ??= now;
        if (now - lostTime < PlayerStatus.GetReconnectTimeout(battle!.setup.matchingResult) * 1000 + TimeToNotice) nextTry = now + pause;
        else GiveUp(MultiplayerSession.AbortReason.Unreachable);
    }

    /// <summary>
    /// Stops trying to return to the match. If the match is already over for the player, it is only detached from the connection, so that the game
    /// can look for a new server address.
    /// </summary>
    private void GiveUp(MultiplayerSession.AbortReason reason)
    {
        if (end == null) battle!.session.QuitDisconnected(reason);
        else Close();
    }

    /// <summary>
    /// Sends the orders again that were lost when the last connection timed out. Orders that the server has received are skipped: they have just come
    /// back with the missed commands.
    /// </summary>
    private void RepeatLostOrders()
    {
        if (server.time.core.GetLocalTime() - server.time.confirmedTime >= TimeToRepeat) return;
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

    /// <summary>Returns to the match. If that fails, the player is told why.</summary>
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
            else if (!address.IsSamePort(server.address)) battle!.session.QuitDisconnected(MultiplayerSession.AbortReason.ServerLost);
            else if (wasGone || !address.IsSameServer(server.address)) battle!.session.QuitDisconnected(MultiplayerSession.AbortReason.Restarted);
            onComplete(error);
        });
    }

    /// <summary>Sends the results to the server. Called again if the connection was lost before the server has responded.</summary>
    private void ReportEnd()
    {
        var results = battle!.results;
        var report = new BattleResultsTO { localStatus = results.localStatus, defeatStatus = results.defeatStatus, tick = battle.tick };
        foreach (var player in battle.players.localPlayers)
            if (player.isLocalNotBot) server.EndGame(player.userInfo!.messageChannelIdx, report);
    }
}
