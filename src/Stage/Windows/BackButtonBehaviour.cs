namespace Stage.Windows;

[Flags]
public enum BackAction { None = 0, Hide = 1, ShowSpecific = 2 }

/// <summary>
/// What leads back from a window. A back button tells it about taps and steps it every frame; the back key then does what a tap does, unless the
/// window objects.
/// </summary>
public sealed class BackButtonBehaviour
{
    /// <summary>The window it serves.</summary>
    public LayoutWindow? window { get; private set; }

    public BackAction action { get; set; } = BackAction.Hide;

    /// <summary>Opens the window that <see cref="BackAction.ShowSpecific"/> leads to.</summary>
    public Action? showSpecific { get; set; }

    /// <summary>Called for the back key: the button presses itself.</summary>
    public Action? callback { get; set; }

    /// <summary>The player goes back, and nothing is shown or hidden yet.</summary>
    public event Action? BackActionRequested;

    public void HandleTap(LayoutWindow? tapped)
    {
        if (tapped is not { isOnScreen: true }) return;
        BackActionRequested?.Invoke();
        if (action.HasFlag(BackAction.Hide)) tapped.Hide();
        if (action.HasFlag(BackAction.ShowSpecific)) showSpecific?.Invoke();
    }

    /// <summary>Once for each frame, after the updates.</summary>
    public void Step(LayoutWindow? served)
    {
        window = served;
        if (served == null || served != WindowSystem.Current) return;
        served.leadsBack = served.CanMoveBack();
        if (WindowInput.TakeBackKey()) Call();
    }

    private void Call()
    {
        if (window is not { state: WindowState.Shown, activeState: ActiveState.Active } || !window.CanMoveBack()) return;
        window.OnBackButtonAction();
        callback?.Invoke();
    }
}
