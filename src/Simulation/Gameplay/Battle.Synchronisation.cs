using KX.Engine;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.SyncFail;

namespace VL2.Gameplay;

/// <summary>Keeps a match the same as that of all other clients, and brings it back to theirs when it isn't.</summary>
public sealed partial class Battle
{
    /// <summary>Up to here the match server has found all clients the same; -1 before its first word.</summary>
    public long lastSyncTick { get; private set; } = -1;

    /// <summary>The match server says that all clients agree up to this tick. It gets to know the next state in return.</summary>
    public void OnSyncedTill(long syncTick)
    {
        if (isRestoring || network.isRestoring || isReconnecting) return;
        var lateTick = network.GetOldestEventTick();
        lastSyncTick = lateTick > 0 ? long.Min(lateTick, syncTick) : syncTick;
        if (network.GetStateHash(lastSyncTick, out var hash, out var foundTick)) host.server.SendStateData(foundTick, hash);
    }

    public void OnSyncFail(SyncFail fail)
    {
        Log.Error($"--- OnSyncFail: [{fail.warnLevel}] to tick [{fail.reconnectTick}] with current tick [{tick}]");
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
                QuitDisconnected();
                break;
        }
    }

    /// <summary>Begins again: the next frame plays all known commands from the first tick on.</summary>
    public void HardRestore() => network.RestartFrom(startGameState);

    /// <summary>Shows a replay from another tick on.</summary>
    public void RewindTo(long tick) => network.RewindTo(tick);

    /// <summary>A copy of the state at the start of the next tick.</summary>
    public BattleState SaveState()
    {
        var state = new BattleState();
        state.CopyFrom(currentState);
        return state;
    }

    /// <summary>Puts another state in the place of the present one. The match goes on with the tick at whose start it was taken.</summary>
    public void RestoreState(BattleState state)
    {
        currentState.CopyFrom(state);
        foreach (var module in moduleList) module.OnStateRestored();
    }

    private void RestoreLight(long reconnectTick)
    {
        var oldest = network.GetOldestEntryTick();
        if (oldest > 0 && reconnectTick >= oldest)
        {
            network.SetOldestEventTick(reconnectTick);
            return;
        }
        Log.Error("--- Using HardRestore() even though RestoreLight was requested");
        HardRestore();
    }
}
