using KX;
using Stage.Input;
using Stage.Windows.Components;
using Stage.Windows.Modules;

namespace Stage.Windows;

/// <summary>
/// A window with a layout, which is created by <see cref="BuildLayout"/>. The window's code keeps the parts that it needs in fields, or finds them by
/// type with <see cref="Get"/>.
/// </summary>
public abstract partial class LayoutWindow : WindowObject
{
    public WindowState state { get; private set; }

    public ActiveState activeState { get; private set; }

    public bool isOnScreen => state is WindowState.Showing or WindowState.Shown && !IsDestroyed;

    /// <summary>Whether the window lies over others without making them inactive, like tips, loaders and flying rewards.</summary>
    public bool isOverlay { get; set; }

    /// <summary>Whether the queue of windows that open by themselves waits until this window is closed.</summary>
    public bool blocksQueue { get; set; }

    /// <summary>
    /// Whether the window opened by itself. It then ignores input until the player has had time to see it, because a click may be meant for the
    /// window below.
    /// </summary>
    public bool opensByItself { get; set; }

    /// <summary>Whether the window appears at once, without fading in.</summary>
    public bool showsAtOnce { get; set; }

    /// <summary>Seconds that the window takes to fade in.</summary>
    protected virtual float showTime => Theme.showTime;

    /// <summary>Whether clicks beside the window's parts reach what is below, as for the HUD of a battle.</summary>
    public bool letsPointerThrough { get; set; }

    public override bool takesPointer => !letsPointerThrough;

    /// <summary>Whether the window is fully visible and covers everything below it.</summary>
    internal bool hidesAllBelow => state == WindowState.Shown && alpha == 1 && isFull;

    /// <summary>Whether the window covers everything below it once it is fully visible.</summary>
    private bool isFull => Children is [WindowComponent { isOpaque: true, active: true, motion.isPlain: true }, ..];

    /// <summary>Called with the window's result, if it reports one.</summary>
    internal Action<int>? onEnd { get; set; }

    /// <summary>Whether the back key does anything in this window.</summary>
    public bool handlesBackKey { get; internal set; }

    /// <summary>Raised for a click on the window's background, beside all panels.</summary>
    public event Action? BackgroundClicked;

    /// <summary>Called before the layout is built, to prepare what it depends on.</summary>
    public virtual void OnPreInit() { }

    /// <summary>Called when the window is shown without parameters.</summary>
    public virtual void OnEmptyPass() { }

    /// <summary>Called for the back key, if <see cref="CanMoveBack"/> allows it.</summary>
    public virtual void OnBackButtonAction() { }

    /// <summary>
    /// Whether this gamepad controls the window. With several players at one screen, some gamepads may not. By default the window below decides.
    /// </summary>
    public virtual bool IsControlledBy(Pad pad)
        => WindowSystem.Windows.TakeWhile(window => window != this).LastOrDefault()?.IsControlledBy(pad) != false;

    /// <summary>Called when a gamepad button is pressed while the window is active.</summary>
    /// <returns>True if the button must not also move the selection, confirm or go back.</returns>
    public virtual bool OnPadButton(PadButton button) => false;

    /// <summary>Whether the window accepts the back key at the moment.</summary>
    public virtual bool CanMoveBack() => true;

    /// <summary>The part that keys and gamepads select first; null for the main button, if the window has one.</summary>
    public virtual WindowObject? GetNavigationDefault() => null;

    /// <summary>Creates the parts of the window and sets their appearance.</summary>
    protected abstract void BuildLayout(UiBuilder ui);

    /// <summary>Whether closing the window always calls <see cref="onEnd"/>, even if the player hasn't chosen anything.</summary>
    protected virtual bool alwaysEnds => false;

    /// <summary>Reports the result to the code that opened the window. Only the first call counts, and the window stays open.</summary>
    protected void End(int exit = 0)
    {
        var tell = onEnd;
        onEnd = null;
        tell?.Invoke(exit);
    }

    protected void HideAndEnd(int exit = 0)
    {
        Hide();
        End(exit);
    }

    /// <summary>The first component of exactly this class, or else of a derived class; null if there is none.</summary>
    public T? Get<T>() where T : WindowComponent => FindAllInChildren<T>().OrderBy(part => part.GetType() != typeof(T)).FirstOrDefault();

    /// <summary>The module of this class, if the window has one.</summary>
    public T? GetModule<T>() where T : WindowModule => Children.OfType<T>().FirstOrDefault();

    /// <summary>The area that the window covers, by default the whole screen.</summary>
    protected virtual Rect PlaceOn(Rect screen) => screen;

    internal void FitToScreen()
    {
        var place = PlaceOn(WindowSystem.screen);
        if (place == new Rect(position.x, position.y, size.x, size.y)) return;
        var used = WindowInput.Selected ?? lastUsed;
        if (used is not { isActiveInTree: true } || used.window != this || size.x <= 0 || size.y <= 0) used = null;
        var seenAt = used?.placeOnStage.center - position ?? default;
        var growth = new Vector2(place.width / size.x, place.height / size.y);
        ForgetAllSizes();
        Arrange(place);
        foreach (var scroll in FindAllInChildren<ScrollComponent>()) scroll.KeepMiddle();
        if (used != null) KeepInPlace(used, place.position + seenAt * growth);
    }

    /// <summary>
    /// After all sizes have changed, keeps the last used part at about the same place in the window, since the player may press there again.
    /// </summary>
    private static void KeepInPlace(WindowObject used, Vector2 center)
    {
        foreach (var scroll in used.WithParents().OfType<ScrollComponent>()) scroll.Keep(used, center);
    }

    /// <summary>
    /// Whether clicks reach the window's parts. For a moment after the window appears or returns to the top, they don't, because they may still be
    /// meant for another window.
    /// </summary>
    protected override bool partsTakePointer => state != WindowState.Showing && !isHardlySeen;

    /// <summary>Accepts a press that no part has handled, if <see cref="BackgroundClicked"/> has a listener.</summary>
    public override bool OnPointerDown(PointerEvent press) => BackgroundClicked != null && partsTakePointer;

    /// <summary>
    /// A click beside all panels counts as a click on the background. A click on a panel doesn't, because the player may be reading it.
    /// </summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        if (!FindAllInChildren<PanelComponent>().Any(sheet => sheet.isActiveInTree && sheet.placeOnStage.Contains(click.position)))
            OnBackgroundClicked();
        return true;
    }

    protected virtual void OnBackgroundClicked() => BackgroundClicked?.Invoke();
}

public enum WindowState { NotInitialized, Deinitializing, Initializing, Initialized, Showing, Shown, Hiding, Hidden }

/// <summary>The topmost window is active, and those below it are inactive. Overlays don't count.</summary>
public enum ActiveState { None, Active, Inactive }
