namespace VL2.Managers.Multiplayer;

/// <summary>The match server has seen that this client plays another match than the others.</summary>
public readonly record struct SyncFail(SyncFail.RestoreStateAction warnLevel, long reconnectTick)
{
    public enum RestoreStateAction
    {
        /// <summary>Go back to an earlier state of this client.</summary>
        RestoreLight,

        /// <summary>Begin again with the commands that are here.</summary>
        RestoreRewind,

        /// <summary>Begin again with the commands of the server.</summary>
        Reconnect,
        CloseGame,
    }
}
