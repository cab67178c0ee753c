using KX;
using KX.Engine;
using Stage.Input;
using Stage.Scene;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>Distributes input to the windows.</summary>
public static class WindowInput
{
    private static PointerRouter pointerRouter = new();
    private static KeyRouter keys = new();

    /// <summary>The place where something has just disappeared, and the time until which clicks at this place are ignored.</summary>
    private static (Rect place, double until) gone;

    internal static ClickGuard clickGuard { get; private set; } = new();

    /// <inheritdoc cref="ClickGuard.isIntended"/>
    public static bool isPressIntended => clickGuard.isIntended;

    /// <summary>Raised for every press anywhere, before any part handles it.</summary>
    public static event Action<PointerEvent>? PointerDown;

    /// <summary>Raised for every release anywhere, before any part handles it.</summary>
    public static event Action<PointerEvent>? PointerUp;

    /// <summary>Raised when the player follows a link, with its target, such as "library://12".</summary>
    public static event Action<string>? LinkPressed;

    /// <summary>Follows a link. Unknown targets are ignored.</summary>
    public static void FollowLink(string target) => LinkPressed?.Invoke(target);

    /// <summary>Whether parts ignore clicks, keys and gamepads. <see cref="PointerDown"/> and <see cref="PointerUp"/> are still raised.</summary>
    public static bool blocksInput { get; set; }

    /// <summary>The part that has the keyboard focus or is selected by keys or a gamepad.</summary>
    public static WindowObject? Selected => keys.selected;

    public static void Select(WindowObject? part) => keys.Select(part);

    /// <summary>Ignores keys and gamepad buttons for a moment. Call this when a quick second press would do something unintended.</summary>
    public static void IgnoreKeysBriefly() => keys.IgnoreKeysBriefly();

    /// <summary>If the player uses keys or a gamepad, selects the part of the topmost window from which they continue.</summary>
    public static void SelectFirst()
    {
        if (LastInputDevice.isSelecting && WindowSystem.Current is { } window) Select(FocusNavigation.First(window));
    }

    /// <summary>
    /// Ignores clicks at a place for a moment. Call this when something has disappeared there that the player may still try to click.
    /// </summary>
    public static void IgnoreClicksAt(Rect place) => gone = (place, Frame.RealTime + Theme.reactionTime);

    /// <summary>The topmost part that a press at this point of the stage would reach.</summary>
    public static WindowObject? FindAt(Vector2 place)
    {
        if (Frame.RealTime < gone.until && gone.place.Contains(place)) return null;
        var windows = WindowSystem.root.Children;
        for (var i = windows.Count - 1; i >= 0; i--)
            if (windows[i] is LayoutWindow { isOnScreen: true } window && window.FindAt(place) is { } found) return found;
        return null;
    }

    /// <summary>The topmost part under the mouse, and its parents.</summary>
    public static IReadOnlyList<WindowObject> Hovered => pointerRouter.hovered;

    internal static void RaisePointerDown(PointerEvent press) => PointerDown?.Invoke(press);
    internal static void RaisePointerUp(PointerEvent release) => PointerUp?.Invoke(release);

    /// <summary>Whether the back key was pressed in this frame and not handled yet. The caller then has to handle it.</summary>
    internal static bool ConsumeBackKey() => keys.ConsumeBackKey();

    /// <summary>Call this once per frame, after the layout.</summary>
    internal static void Step()
    {
        pointerRouter.UpdateHover();
        keys.Step();
    }

    /// <inheritdoc cref="KeyRouter.CommitComposition"/>
    internal static void CommitComposition() => keys.CommitComposition();

    internal static bool acceptsInput => !blocksInput && !Loader.isShown;

    internal static void Reset(FrameLoop stage)
    {
        PointerDown = PointerUp = null;
        LinkPressed = null;
        (pointerRouter, keys, clickGuard, blocksInput, gone) = (new(), new(), new(), false, default);
        Keyboard.Reset();
        TextComposition.Reset();
        Pointers.Reset();
        Pad.Reset();
        LastInputDevice.Reset();
        stage.Input += Handle;
    }

    private static void Handle(InputEvent inputEvent)
    {
        if (inputEvent is { isPad: true, isPadRelease: false } && WindowSystem.Current?.IsControlledBy(Pad.Get(inputEvent.pad)) == false) return;
        LastInputDevice.Handle(inputEvent);
        clickGuard.Handle(inputEvent);
        pointerRouter.Handle(inputEvent);
        keys.Handle(inputEvent);
    }
}
