using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows.Routing;

namespace Stage.Windows;

// The way of a window from being shown to being destroyed. Any step may hide it again: then those after it are left out.
public abstract partial class LayoutWindow
{
    /// <summary>
    /// The alpha with which a window begins. It is hardly seen, but there: the second press of a double click must not fall through to what opened
    /// the window.
    /// </summary>
    private const float FirstAlpha = 0.01f;

    private readonly List<Action> hideCallbacks = [];
    private Action? showCallbacks;

    /// <summary>When it was completely there for the first time. While the machine stands still nobody sees anything.</summary>
    private double shownSince = double.PositiveInfinity;

    /// <summary>What was selected or pressed last: there keys and gamepads go on.</summary>
    internal WindowObject? lastUsed { get; set; }

    /// <summary>When the window came to light last, as nothing lay above it any more. A frame around a battle was there all the time.</summary>
    internal double litSince { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether it has opened by itself so lately that presses, keys and gamepads still mean what lay there before.</summary>
    internal bool isSurprising => isUnasked && Frame.UnscaledTime < shownSince + Theme.timeToSee;

    internal bool isHardlySeen => isSurprising || Frame.RealTime < litSince + Theme.timeToSee;

    /// <summary>
    /// Seconds until a window that opens at this moment fills the screen. If one below it went sooner, what lies below both would flash up.
    /// </summary>
    private static float timeToCover
        => WindowSystem.root.Children.LastOrDefault() is LayoutWindow { state: WindowState.Showing, isFull: true } next ? next.showTime : 0;

    /// <summary>Whether somebody writes on an overlay. They go on with that, whatever opens or closes below it.</summary>
    private static bool isWritingAbove => WindowInput.Selected is { takesKeys: true, window.isOverlay: true };

    /// <summary>Hides the window and then destroys it. The callback may still use it.</summary>
    public void Hide(Action? onHidden = null)
    {
        if (onHidden != null) hideCallbacks.Add(onHidden);
        if (state is WindowState.Hidden or WindowState.Deinitializing or WindowState.NotInitialized) CallBackHidden();
        else if (state != WindowState.Hiding) BeginHide();
    }

    /// <summary>Hides the window without any movement.</summary>
    public void HideAtOnce(Action? onHidden = null)
    {
        Hide(onHidden);
        if (state != WindowState.Hiding) return;
        Tweener.removeTweens(this);
        EndHide();
    }

    /// <summary>Closes all that was opened from here, such as a question: it has no sense any more. Overlays stay.</summary>
    public void CloseWindowsAbove()
    {
        foreach (var window in WindowSystem.Windows.SkipWhile(window => window != this).Skip(1).Where(window => !window.isOverlay).ToArray())
            window.Hide();
    }

    /// <summary>Nobody sees the window before its parts have had their first update: until then they show what isn't true yet.</summary>
    protected override void OnStarted()
    {
        base.OnStarted();
        if (state == WindowState.Showing) FadeTo(1, showTime, EndShow);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Tweener.removeTweens(this);
    }

    internal void Open()
    {
        Build();
        if (state != WindowState.Initialized) return;
        state = WindowState.Showing;
        ReadOnlySpan<Action> steps = [OnShowBegin, CompleteLayout, Announce, WindowSystem.UpdateActiveWindow];
        foreach (var step in steps)
            if (state == WindowState.Showing) step();
        if (state == WindowState.Showing && showsAtOnce) EndShow();
    }

    /// <summary>Calls back at once when the window is already there.</summary>
    internal void CallWhenShown(Action callback)
    {
        if (state == WindowState.Shown) callback();
        else showCallbacks += callback;
    }

    /// <summary>A window that comes back to the top has the same part selected as before.</summary>
    internal void SetActive(bool isActive)
    {
        activeState = isActive ? ActiveState.Active : ActiveState.Inactive;
        if (isActive)
        {
            if (state == WindowState.Shown && !letsPointerThrough) litSince = Frame.RealTime;
            OnWindowActive();
            if (activeState != ActiveState.Active || isWritingAbove) return; // it can have shown another window, which has the selection now
            var wasWriting = lastUsed is { takesKeys: true, isActiveInTree: true };
            WindowInput.Select(wasWriting || LastDevice.isSelecting ? Navigation.First(this) : null);
        }
        else
        {
            if (!isWritingAbove) WindowInput.Select(null);
            OnWindowInactive();
        }
    }

    private void Build()
    {
        state = WindowState.Initializing;
        alpha = FirstAlpha;
        OnPreInit();
        BuildLayout(new Ui(this));
        OnInit();
        if (state == WindowState.Initializing) state = WindowState.Initialized;
    }

    private void CompleteLayout()
    {
        FitToScreen();
        UpdateLayout();
        OnWindowLayoutComplete();
    }

    private void Announce()
    {
        WindowSystem.RaiseOpened(this);
        OnWindowOpen();
    }

    private void EndShow()
    {
        (state, alpha, shownSince) = (WindowState.Shown, 1, Frame.UnscaledTime);
        OnShowEnd();
        showCallbacks?.Invoke();
    }

    private void BeginHide()
    {
        state = WindowState.Hiding;
        OnHideBegin();
        if (alwaysEnds) End();
        WindowSystem.UpdateActiveWindow();
        if (state == WindowState.Hiding) FadeTo(0, Theme.hideTime, EndHide).delay(timeToCover);
    }

    private void EndHide()
    {
        alpha = 0;
        state = WindowState.Hidden;
        OnHideEnd();
        WindowSystem.RaiseClosed(this);
        CallBackHidden();
        state = WindowState.Deinitializing;
        OnDeinit(Destroy);
    }

    private void CallBackHidden()
    {
        var callbacks = hideCallbacks.ToArray();
        hideCallbacks.Clear();
        foreach (var callback in callbacks) callback();
    }

    private Tween FadeTo(float end, float seconds, Action onEnd)
    {
        Tweener.removeTweens(this);
        return Tweener.addTween(this, seconds, alpha, end).ease(Ease.OutCubic).onUpdate(value => alpha = value).onComplete(onEnd);
    }
}
