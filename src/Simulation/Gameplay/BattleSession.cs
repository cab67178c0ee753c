using KX.Engine;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.SyncFail;

namespace VL2.Gameplay;

/// <summary>
/// Keeps a match with others the same as theirs. It goes on without those who can't follow it: they catch up as soon as they are
/// back.
/// </summary>
public sealed class BattleSession(Battle battle)
{
    public enum Farewell : byte
    {
        None,

        /// <summary>Nobody has answered for so long that the player counts as lost.</summary>
        Unreachable,

        /// <summary>The server has ended, and all its matches with it.</summary>
        ServerGone,

        /// <summary>The one of several servers that has led the match answers nobody any more. The others are there.</summary>
        ServerLost,

        /// <summary>The server has ended and begun anew, without its matches.</summary>
        Restarted,

        /// <summary>The server has no place for this client in the match any more.</summary>
        Closed,

        /// <summary>This machine has come to another match than all others, and nothing has helped.</summary>
        Different,

        /// <summary>The map that somebody has made for it asks too much of the server.</summary>
        Overload,
    }

    /// <summary>The tick up to which the match server has found all clients the same; -1 before its first word.</summary>
    public long lastSyncTick { get; private set; } = -1;

    /// <summary>Whether this client looks for its way back into the match.</summary>
    public bool isReconnecting { get; private set; }

    /// <summary>The tick at which the player turned to another program, or -1.</summary>
    public long lastTickAfterFocusLost { get; private set; } = -1;

    /// <summary>Why the match couldn't go on here, if it has ended by that.</summary>
    public Farewell farewell { get; private set; }

    /// <summary>The match is gone for all who were in it, so nobody has won or lost.</summary>
    public bool countsForNobody => farewell is Farewell.ServerGone or Farewell.ServerLost or Farewell.Restarted or Farewell.Overload;

    /// <summary>Whether this client is away from a match that goes on elsewhere. No ticks run meanwhile.</summary>
    public bool isOffline => isLed && (isReconnecting || lastTickAfterFocusLost >= 0);

    /// <summary>Whether a server leads the match, and the player hasn't left it.</summary>
    internal bool isLed
        => battle.isMultiplayer && !battle.HasMode(Battle.Mode.Editor | Battle.Mode.Replay) && !battle.isQuitCalled;

    /// <summary>The player turns to another program, or comes back. Others don't wait.</summary>
    public void OnFocusChanged(bool focusStatus)
    {
        if (isReconnecting || !isLed || battle.canRest) return;
        if (lastTickAfterFocusLost >= 0) RestoreSession(false);
        else if (!focusStatus) lastTickAfterFocusLost = battle.tick;
    }

    /// <summary>The connection to the match server is gone.</summary>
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
    /// <param name="hardRestore">Fetches all commands, and begins the match again.</param>
    public void RestoreSession(bool hardRestore)
    {
        // nobody else has commands for a match on this machine or a replay, and somebody who leaves a match keeps it as it ended
        isReconnecting = isLed;
        if (!isReconnecting) return;
        var isFromStart = hardRestore || lastSyncTick < 0;
        if (isFromStart) battle.network.DiscardAllEvents();
        battle.host.server.MatchReconnect(isFromStart ? 0 : lastSyncTick, error => OnSessionRestored(error, isFromStart));
    }

    /// <summary>The player has stopped the time, or lets it go on. Computer players at the server follow.</summary>
    internal void OnPaused(bool isPaused)
    {
        if (isLed) battle.host.server.SetClock(battle.clock.gameStartTime, isPaused);
    }

    /// <summary>The match server says that all clients agree up to this tick. It gets to know the next state in return.</summary>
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
                QuitDisconnected(Farewell.Different);
                break;
        }
    }

    /// <summary>Begins the match again: the next frame plays all known commands from the first tick on.</summary>
    public void HardRestore() => battle.network.BeginAgain();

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

    /// <param name="error">Why the server doesn't let this client back in, if so.</param>
    private void OnSessionRestored(string? error, bool isFromStart)
    {
        isReconnecting = false;
        lastTickAfterFocusLost = -1;
        if (!string.IsNullOrEmpty(error))
        {
            QuitDisconnected(Farewell.Closed);
            return;
        }
        if (isFromStart) HardRestore();
        else RestoreLight(lastSyncTick);
        if (battle.canRest) OnPaused(battle.status == Battle.Status.Paused); // the server may have missed it
        battle.host.view.OnReconnected();
    }

    /// <summary>Ends the match here, since there is no way back into it.</summary>
    public void QuitDisconnected(Farewell reason)
    {
        if (battle.isQuitCalled) return;
        farewell = reason;
        foreach (var player in battle.players.localPlayers) player.status.defeatStatus = Battle.Results.DefeatStatus.Disconnect;
        battle.Quit(forced: true, withTimeout: false);
    }
}
