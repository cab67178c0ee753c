namespace VL2.Gameplay;

/// <summary>The way back into a match with others, after its connection was lost.</summary>
public sealed partial class Battle
{
    /// <summary>The connection to the match server is gone.</summary>
    public void OnDisconnected()
    {
        if (status == Status.Stopped) return;
        lastTickAfterFocusLost = -1;
        Reconnect();
    }

    public void Reconnect()
    {
        isReconnecting = true;
        host.server.Reconnect(() => RestoreSession(true), OnDisconnected);
    }

    /// <summary>Fetches the commands that this client has missed.</summary>
    /// <param name="hardRestore">All of them: the match begins again.</param>
    public void RestoreSession(bool hardRestore)
    {
        // nobody else has commands for a match on this machine or a replay, and who leaves a match keeps it as it ended
        isReconnecting = isShared;
        if (!isReconnecting) return;
        var isFromStart = hardRestore || lastSyncTick < 0;
        if (isFromStart)
        {
            network.DiscardAllEvents();
            HardRestore();
        }
        host.server.MatchReconnect(isFromStart ? 0 : lastSyncTick, OnSessionRestored);
    }

    /// <param name="error">Why the server doesn't let this client back in, if so.</param>
    private void OnSessionRestored(string? error)
    {
        isReconnecting = false;
        lastTickAfterFocusLost = -1;
        if (!string.IsNullOrEmpty(error))
        {
            QuitDisconnected();
            return;
        }
        if (lastSyncTick >= 0 && lastSyncTick < tick) RestoreLight(lastSyncTick);
        host.view.OnReconnected();
    }

    private void QuitDisconnected()
    {
        foreach (var player in players.localPlayers) player.status.defeatStatus = Results.DefeatStatus.Disconnect;
        Quit(forced: true, withTimeout: false);
    }
}
