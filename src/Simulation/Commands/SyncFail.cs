namespace VL2.Managers.Multiplayer;

/// <summary>Tells a client how to correct its state of the match. Sent by the match server.</summary>
public readonly record struct SyncFail(SyncFail.RestoreStateAction warnLevel, long reconnectTick)
{
    public enum RestoreStateAction
    {
        /// <summary>Go back to an earlier state of this client.</summary>
        RestoreLight,

        /// <summary>Simulate the match again from its start, with the commands that this client has.</summary>
        RestoreRewind,

        /// <summary>Fetch all commands from the server again, and simulate the match from its start.</summary>
        Reconnect,
        CloseGame,
    }
}
