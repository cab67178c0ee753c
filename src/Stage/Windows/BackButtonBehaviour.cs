namespace Stage.Windows;

[Flags]
public enum BackAction { None = 0, Hide = 1, ShowSpecific = 2 }

/// <summary>
/// Lets players leave a window with a back button or the back key. The owner calls <see cref="HandleTap"/> when the button is clicked, and
/// <see cref="Step"/> in each frame.
/// </summary>
public sealed class BackButtonBehaviour
{
    /// <summary>The window to go back from.</summary>
    public LayoutWindow? window { get; private set; }

    public BackAction action { get; set; } = BackAction.Hide;

    /// <summary>Opens the window for <see cref="BackAction.ShowSpecific"/>.</summary>
    public Action? showSpecific { get; set; }

    /// <summary>Called when the back key is pressed and the window can be left.</summary>
    public Action? callback { get; set; }

    public void HandleTap(LayoutWindow? tapped)
    {
        if (tapped is not { isOnScreen: true }) return;
        if (action.HasFlag(BackAction.Hide)) tapped.Hide();
        if (action.HasFlag(BackAction.ShowSpecific)) showSpecific?.Invoke();
    }

    /// <summary>Handles the back key. Call this in each <c>LateUpdate</c>.</summary>
    public void Step(LayoutWindow? served)
    {
        window = served;
        if (served == null || served != WindowSystem.Current) return;
        served.handlesBackKey = served.CanMoveBack();
        if (WindowInput.ConsumeBackKey()) Call();
    }

    private void Call()
    {
        if (window is not { state: WindowState.Shown, activeState: ActiveState.Active } || !window.CanMoveBack()) return;
        window.OnBackButtonAction();
        callback?.Invoke();
    }
}
