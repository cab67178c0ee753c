using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows.Routing;

namespace Stage.Windows;

// The life cycle of a window, from opening to destruction. A callback may hide the window while it is still opening.
public abstract partial class LayoutWindow
{
    /// <summary>The initial alpha of a window. It isn't 0, because an invisible window wouldn't block the second click of a double click.</summary>
    private const float FirstAlpha = 0.01f;

    private readonly List<Action> hideCallbacks = [];
    private Action? showCallbacks;

    /// <summary>
    /// When the window was first fully visible, in <see cref="Frame.UnscaledTime"/>. Unlike the real time, this doesn't include freezes, in which the
    /// player sees nothing.
    /// </summary>
    private double shownSince = double.PositiveInfinity;

    /// <summary>The part that was last selected or pressed. Keys and gamepads continue from this part.</summary>
    internal WindowObject? lastUsed { get; set; }

    /// <summary>
    /// When the window last became the topmost one again, in <see cref="Frame.RealTime"/>. Stays unset for windows that let the pointer through.
    /// </summary>
    internal double topmostSince { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether the window opened by itself so recently that input is probably meant for the window below.</summary>
    internal bool isSurprising => opensByItself && Frame.UnscaledTime < shownSince + Theme.reactionTime;

    internal bool isHardlySeen => isSurprising || Frame.RealTime < topmostSince + Theme.reactionTime;

    /// <summary>
    /// Seconds by which a window's fade-out is delayed if a full-screen window is opening above it. Without the delay, what is behind both windows
    /// would be visible for a moment.
    /// </summary>
    private static float timeToCover
        => WindowSystem.root.Children.LastOrDefault() is LayoutWindow { state: WindowState.Showing, isFull: true } next ? next.showTime : 0;

    /// <summary>Whether the player is typing in an overlay. Its text field keeps the focus when windows below it open or close.</summary>
    private static bool isWritingAbove => WindowInput.Selected is { isFocusable: true, window.isOverlay: true };

    /// <summary>Hides the window and then destroys it. The callback may still use it.</summary>
    public void Hide(Action? onHidden = null)
    {
        if (onHidden != null) hideCallbacks.Add(onHidden);
        if (state is WindowState.Hidden or WindowState.Deinitializing or WindowState.NotInitialized) CallBackHidden();
        else if (state != WindowState.Hiding) BeginHide();
    }

    /// <summary>Hides the window without animation.</summary>
    public void HideAtOnce(Action? onHidden = null)
    {
        Hide(onHidden);
        if (state != WindowState.Hiding) return;
        Tweener.removeTweens(this);
        EndHide();
    }

    /// <summary>Closes everything opened on top of this window, such as a question that no longer makes sense. Overlays stay.</summary>
    public void CloseWindowsAbove()
    {
        foreach (var window in WindowSystem.Windows.SkipWhile(window => window != this).Skip(1).Where(window => !window.isOverlay).ToArray())
            window.Hide();
    }

    /// <summary>Begins to fade in when the parts get their first update. Before that they might show wrong content.</summary>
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

    /// <summary>Calls back once the window is fully visible, or at once if it already is.</summary>
    internal void CallWhenShown(Action callback)
    {
        if (state == WindowState.Shown) callback();
        else showCallbacks += callback;
    }

    /// <summary>
    /// Activates or deactivates the window. When it returns to the top, players who use keys or a gamepad find the same part selected as before.
    /// </summary>
    internal void SetActive(bool isActive)
    {
        activeState = isActive ? ActiveState.Active : ActiveState.Inactive;
        if (isActive)
        {
            if (state == WindowState.Shown && !letsPointerThrough) topmostSince = Frame.RealTime;
            OnWindowActive();
            if (activeState != ActiveState.Active || isWritingAbove) return; // OnWindowActive may have opened a window that has the selection now
            var wasWriting = lastUsed is { isFocusable: true, isActiveInTree: true };
            WindowInput.Select(wasWriting || LastInputDevice.isSelecting ? FocusNavigation.First(this) : null);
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
        BuildLayout(new UiBuilder(this));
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
