using KX;
using Stage.Input;
using Stage.Windows.Components;
using Stage.Windows.Modules;

namespace Stage.Windows;

/// <summary>
/// A window with a layout. Its behaviour finds the parts by name, or by class where there is only one; what the layout looks like is written in <see
/// cref="BuildLayout"/>, in a file of its own beside the behaviour.
/// </summary>
public abstract partial class LayoutWindow : WindowObject
{
    public WindowState state { get; private set; }

    public ActiveState activeState { get; private set; }

    public bool isOnScreen => state is WindowState.Showing or WindowState.Shown && !IsDestroyed;

    /// <summary>Whether the window lies over others without making them inactive, like tips, loaders and flying rewards.</summary>
    public bool isOverlay { get; set; }

    /// <summary>Whether everything that wants to open by itself waits as long as this window is there.</summary>
    public bool comesFirst { get; set; }

    /// <summary>Whether it has opened by itself. Then it takes nothing before somebody can have seen it: they may mean what lay there.</summary>
    public bool isUnasked { get; set; }

    /// <summary>Whether the window is there at once, without fading in: there is nothing yet from which it could emerge.</summary>
    public bool showsAtOnce { get; set; }

    /// <summary>Seconds in which it fades in.</summary>
    protected virtual float showTime => Theme.showTime;

    /// <summary>Whether presses beside the window's parts reach what lies below it, as in the frame around a battle.</summary>
    public bool letsPointerThrough { get; set; }

    public override bool takesPointer => !letsPointerThrough;

    /// <summary>Whether it is completely there, and nobody can see what lies below it.</summary>
    internal bool hidesAllBelow => state == WindowState.Shown && alpha == 1 && isFull;

    /// <summary>Whether it hides all below as soon as it is completely there.</summary>
    private bool isFull => Children is [WindowComponent { isOpaque: true, active: true, motion.isPlain: true }, ..];

    /// <summary>Hears how the window ends.</summary>
    internal Action<int>? onEnd { get; set; }

    /// <summary>Whether the back key does something in it.</summary>
    public bool leadsBack { get; internal set; }

    /// <summary>A press on the window that none of its parts took.</summary>
    public event Action? BackgroundClicked;

    /// <summary>Called before the layout is built: the last chance to change what it is built from.</summary>
    public virtual void OnPreInit() { }

    /// <summary>Called instead of passing parameters, when the window is shown without any.</summary>
    public virtual void OnEmptyPass() { }

    /// <summary>The back key has reached the active window, and its back button hasn't acted yet.</summary>
    public virtual void OnBackButtonAction() { }

    /// <summary>
    /// Whether this gamepad moves the selection and confirms here. Where several people play, each may have other things to do with theirs. What
    /// opens over a window is led as that is.
    /// </summary>
    public virtual bool IsLedBy(Pad pad) => WindowSystem.Windows.TakeWhile(window => window != this).LastOrDefault()?.IsLedBy(pad) != false;

    /// <summary>A button of a gamepad went down.</summary>
    /// <returns>Whether it does something of its own here, and neither moves the selection nor confirms or leads back.</returns>
    public virtual bool OnPadButton(PadButton button) => false;

    /// <summary>Whether the back key may leave the window now.</summary>
    public virtual bool CanMoveBack() => true;

    /// <summary>What keys and gamepads select first; without an answer the button that is next, or the first part that can be selected.</summary>
    public virtual WindowObject? GetNavigationDefault() => null;

    /// <summary>Builds everything that is seen, and sets the values that belong to the look.</summary>
    protected abstract void BuildLayout(Ui ui);

    /// <summary>Whether whoever has shown the window hears that it ends however it is left, and not only by a choice that is made there.</summary>
    protected virtual bool alwaysEnds => false;

    /// <summary>Tells whoever has shown the window how it has ended. Only the first time counts, and the window stays.</summary>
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

    /// <summary>The first component of exactly this class; else the first that derives from it.</summary>
    public T? Get<T>() where T : WindowComponent
        => FindAllDown<T>().OrderBy(part => part.GetType() != typeof(T)).FirstOrDefault();

    /// <summary>The module of this class, if the window has one.</summary>
    public T? GetModule<T>() where T : WindowModule => Children.OfType<T>().FirstOrDefault();

    /// <summary>The part of the screen on which the window lies: all of it.</summary>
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
        foreach (var scroll in FindAllDown<ScrollComponent>()) scroll.KeepMiddle();
        if (used != null) KeepInPlace(used, place.position + seenAt * growth);
    }

    /// <summary>
    /// Keeps what was used last where it was on the screen when all parts have changed their size: the player goes on there, perhaps with the next
    /// press at the same place.
    /// </summary>
    private static void KeepInPlace(WindowObject used, Vector2 center)
    {
        foreach (var scroll in used.WithParents().OfType<ScrollComponent>()) scroll.Keep(used, center);
    }

    /// <summary>
    /// Nobody has seen yet what appears, or what comes to light because something above it has gone: the second press of a double click is meant for
    /// what was there before.
    /// </summary>
    protected override bool partsTakePointer => state != WindowState.Showing && !isHardlySeen;

    /// <summary>A press beside all parts, where somebody waits for it. One that comes too early may be meant for what was there before.</summary>
    public override bool OnPointerDown(PointerEvent press) => BackgroundClicked != null && partsTakePointer;

    /// <summary>Takes a click beside all sheets as one on the background. Whoever presses on a sheet reads there.</summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        if (!FindAllDown<PanelComponent>().Any(sheet => sheet.isActiveInTree && sheet.placeOnStage.Contains(click.position))) OnBackgroundClicked();
        return true;
    }

    protected virtual void OnBackgroundClicked() => BackgroundClicked?.Invoke();
}

public enum WindowState { NotInitialized, Deinitializing, Initializing, Initialized, Showing, Shown, Hiding, Hidden }

/// <summary>Only the active window takes keys; one that is covered by another is inactive.</summary>
public enum ActiveState { None, Active, Inactive }
