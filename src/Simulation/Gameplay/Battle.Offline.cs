namespace VL2.Gameplay;

/// <summary>A match with others goes on without those who can't follow it. They catch up as soon as they are back.</summary>
public sealed partial class Battle
{
    /// <summary>The way back into the match is being looked for.</summary>
    public bool isReconnecting { get; private set; }

    /// <summary>The tick at which the player turned to another program, or -1.</summary>
    public long lastTickAfterFocusLost { get; private set; } = -1;

    /// <summary>No ticks run meanwhile.</summary>
    public bool isOffline => isShared && (isReconnecting || !host.server.isReachable || lastTickAfterFocusLost >= 0);

    /// <summary>Others play on at this moment, and this machine with them until its player leaves.</summary>
    private bool isShared => isMultiplayer && !HasMode(Mode.Editor | Mode.Replay) && !isQuitCalled;

    /// <summary>The player turns to another program, or comes back.</summary>
    public void OnFocusChanged(bool focusStatus)
    {
        if (isReconnecting || !isShared) return;
        if (lastTickAfterFocusLost >= 0) RestoreSession(false);
        else if (!focusStatus) lastTickAfterFocusLost = tick;
    }
}
