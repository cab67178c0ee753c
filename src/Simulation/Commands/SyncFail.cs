namespace VL2.Managers.Multiplayer;

/// <summary>Sent by the match server when this client's state differs from that of the other clients.</summary>
public readonly record struct SyncFail(SyncFail.RestoreStateAction warnLevel, long reconnectTick)
{
    public enum RestoreStateAction
    {
        /// <summary>Go back to an earlier state of this client.</summary>
        RestoreLight,

        /// <summary>Restart the match with the commands that this client has.</summary>
        RestoreRewind,

        /// <summary>Restart the match with the commands of the server.</summary>
        Reconnect,
        CloseGame,
    }
}
