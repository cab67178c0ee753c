using KX.Engine;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.SyncFail;

namespace VL2.Gameplay;

/// <summary>Keeps a multiplayer match in sync with the match server, and resumes it after the connection was lost.</summary>
public sealed class MultiplayerSession(Battle battle)
{
    public enum AbortReason : byte
    {
        None,

        /// <summary>The connection to the server was lost, and the client has stopped trying to reconnect.</summary>
        Unreachable,

        /// <summary>The server has shut down, and its matches with it.</summary>
        ServerGone,

        /// <summary>The client has reconnected to another server, which doesn't have the match.</summary>
        ServerLost,

        /// <summary>The server has restarted, without its matches.</summary>
        Restarted,

        /// <summary>The server no longer accepts this client in the match.</summary>
        Closed,

        /// <summary>This client's state was wrong, and resynchronising has failed.</summary>
        Different,

        /// <summary>The custom map of this match needs too much of the server's computing time.</summary>
        Overload,
    }

    /// <summary>
    /// The tick up to which the match is final on this client, since all commands are known; -1 before the server's first confirmation.
    /// </summary>
    public long lastSyncTick { get; private set; } = -1;

    /// <summary>Whether this client is trying to get back into the match.</summary>
    public bool isReconnecting { get; private set; }

    /// <summary>The tick at which the window lost the focus, or -1.</summary>
    public long lastTickAfterFocusLost { get; private set; } = -1;

    /// <summary>Why the match was broken off on this client; <see cref="AbortReason.None"/> if it wasn't.</summary>
    public AbortReason abortReason { get; private set; }

    /// <summary>Whether the match was broken off for all players, so that nobody has won or lost.</summary>
    public bool isAbortedForAll => abortReason is AbortReason.ServerGone or AbortReason.ServerLost or AbortReason.Restarted or AbortReason.Overload;

    /// <summary>Whether this client simulates no ticks at the moment, because it is reconnecting or its window has lost the focus.</summary>
    public bool isOffline => isHosted && (isReconnecting || lastTickAfterFocusLost >= 0);

    /// <summary>Whether a server hosts the match, and <see cref="Battle.Quit"/> hasn't been called.</summary>
    internal bool isHosted => battle.isMultiplayer && !battle.HasMode(Battle.Mode.Editor | Battle.Mode.Replay) && !battle.isQuitCalled;

    /// <summary>Called when the window loses or regains the focus. Without focus, a match that can't be paused isn't simulated.</summary>
    public void OnFocusChanged(bool focusStatus)
    {
        if (isReconnecting || !isHosted || battle.canPause) return;
        if (lastTickAfterFocusLost >= 0) RestoreSession(false);
        else if (!focusStatus) lastTickAfterFocusLost = battle.tick;
    }

    /// <summary>Called when the connection to the match server is lost.</summary>
    public void OnDisconnected()
    {
        if (battle.status == Battle.Status.Stopped) return;
        lastTickAfterFocusLost = -1;
        Reconnect();
    }

    public void Reconnect()
    {
        isReconnecting = true;
        battle.host.server.Reconnect(() => RestoreSession(true));
    }

    /// <summary>Fetches the commands that this client has missed.</summary>
    /// <param name="hardRestore">Requests all commands and restarts the match from its first tick.</param>
    public void RestoreSession(bool hardRestore)
    {
        // local matches have no commands to fetch, and a match that has been quit needs none
        isReconnecting = isHosted;
        if (!isReconnecting) return;
        var isFromStart = hardRestore || lastSyncTick < 0;
        if (isFromStart) battle.network.DiscardAllEvents();
        battle.host.server.MatchReconnect(isFromStart ? 0 : lastSyncTick, error => OnSessionRestored(error, isFromStart));
    }

    /// <summary>Tells the server that the player has paused or resumed the match, since computer players run there.</summary>
    internal void OnPaused(bool isPaused)
    {
        if (isHosted) battle.host.server.SetClock(battle.clock.gameStartTime, isPaused);
    }

    /// <summary>
    /// Called when the match server reports that no more commands will come for ticks up to this one. Sends back the hash of an earlier state, so
    /// that the server can compare the clients.
    /// </summary>
    public void OnSyncedTill(long syncTick)
    {
        var network = battle.network;
        if (battle.isRestoring || network.isRestoring || isReconnecting) return;
        var lateTick = network.GetOldestEventTick();
        lastSyncTick = lateTick > 0 ? long.Min(lateTick, syncTick) : syncTick;
        if (network.GetStateHash(lastSyncTick, out var hash, out var foundTick))
            battle.host.server.SendStateData(foundTick, hash);
    }

    public void OnSyncFail(SyncFail fail)
    {
        Log.Error($"--- OnSyncFail: [{fail.warnLevel}] to tick [{fail.reconnectTick}] with current tick [{battle.tick}]");
        switch (fail.warnLevel)
        {
            case RestoreStateAction.RestoreLight:
                RestoreLight(fail.reconnectTick);
                break;
            case RestoreStateAction.RestoreRewind:
                HardRestore();
                break;
            case RestoreStateAction.Reconnect:
                RestoreSession(true);
                break;
            case RestoreStateAction.CloseGame:
                QuitDisconnected(AbortReason.Different);
                break;
        }
    }

    /// <summary>Makes the next frame go back to the first tick, from which the match is simulated again.</summary>
    public void HardRestore() => battle.network.Restart();

    private void RestoreLight(long reconnectTick)
    {
        var oldest = battle.network.GetOldestEntryTick();
        if (oldest > 0 && reconnectTick >= oldest)
        {
            battle.network.SetOldestEventTick(reconnectTick);
            return;
        }
        Log.Error("--- Using HardRestore() even though RestoreLight was requested");
        HardRestore();
    }

    /// <param name="error">Why the server doesn't let this client back in, or null.</param>
    private void OnSessionRestored(string? error, bool isFromStart)
    {
        isReconnecting = false;
        lastTickAfterFocusLost = -1;
        if (!string.IsNullOrEmpty(error))
        {
            QuitDisconnected(AbortReason.Closed);
            return;
        }
        if (isFromStart) HardRestore();
        else RestoreLight(lastSyncTick);
        if (battle.canPause) OnPaused(battle.status == Battle.Status.Paused); // the server may have missed that the player has paused or resumed
        battle.host.view.OnReconnected();
    }

    /// <summary>Breaks off the match on this client.</summary>
    public void QuitDisconnected(AbortReason reason)
    {
        if (battle.isQuitCalled) return;
        abortReason = reason;
        foreach (var player in battle.players.localPlayers) player.status.defeatStatus = Battle.Results.DefeatStatus.Disconnect;
        battle.Quit(forced: true, withTimeout: false);
    }
}
