using KX;
using KX.Engine;
using Stage.Input;
using Stage.Scene;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>What people do, and whom it reaches. Listeners may come and go while an event runs.</summary>
public static class WindowInput
{
    private static PointerRouter pointers = new();
    private static KeyRouter keys = new();

    /// <summary>Where something has just gone, and until when presses there were meant for it.</summary>
    private static (Rect place, double until) gone;

    internal static Haste haste { get; private set; } = new();

    /// <inheritdoc cref="Haste.isAimed"/>
    public static bool isPressAimed => haste.isAimed;

    /// <summary>Any press anywhere, before anything else hears of it.</summary>
    public static event Action<PointerEvent>? PointerDown;

    /// <summary>Any release anywhere, before anything else hears of it.</summary>
    public static event Action<PointerEvent>? PointerUp;

    /// <summary>Somebody has pressed words that lead to this, such as "library://12".</summary>
    public static event Action<string>? LinkPressed;

    /// <summary>Leads where words with this target lead. A target that nobody knows leads nowhere.</summary>
    public static void FollowLink(string target) => LinkPressed?.Invoke(target);

    /// <summary>Whether no element takes presses or keys. The events for everybody still come.</summary>
    public static bool blocksInput { get; set; }

    /// <summary>What holds the keyboard, or is selected with keys or a gamepad.</summary>
    public static WindowObject? Selected => keys.selected;

    public static void Select(WindowObject? part) => keys.Select(part);

    /// <summary>Keys and gamepads answer nothing until they have rested for a moment: what comes now doesn't belong to the last press.</summary>
    public static void AwaitRest() => keys.AwaitRest();

    /// <summary>Selects what the topmost window begins with, for players who move a selection. Those who point don't have any.</summary>
    public static void SelectFirst()
    {
        if (LastDevice.isSelecting && WindowSystem.Current is { } window) Select(Navigation.First(window));
    }

    /// <summary>Something goes by itself that people may be about to press. For a moment nothing there takes a press.</summary>
    public static void PassOver(Rect place) => gone = (place, Frame.RealTime + Theme.timeToSee);

    /// <summary>The uppermost element that a press at this place of the stage would reach.</summary>
    public static WindowObject? FindAt(Vector2 place)
    {
        if (Frame.RealTime < gone.until && gone.place.Contains(place)) return null;
        var windows = WindowSystem.root.Children;
        for (var i = windows.Count - 1; i >= 0; i--)
            if (windows[i] is LayoutWindow { isOnScreen: true } window && window.FindAt(place) is { } found) return found;
        return null;
    }

    /// <summary>What the mouse points at: the uppermost element and all around it.</summary>
    public static IReadOnlyList<WindowObject> Hovered => pointers.hovered;

    internal static void RaisePointerDown(PointerEvent press) => PointerDown?.Invoke(press);
    internal static void RaisePointerUp(PointerEvent release) => PointerUp?.Invoke(release);

    /// <summary>Whether the back key went down in this frame and nobody has acted on it. Whoever asks acts on it.</summary>
    internal static bool TakeBackKey() => keys.TakeBackKey();

    /// <summary>Once for each frame, when everything has found its place.</summary>
    internal static void Step()
    {
        pointers.UpdateHover();
        keys.Step();
    }

    /// <inheritdoc cref="KeyRouter.EndWord"/>
    internal static void EndWord() => keys.EndWord();

    internal static bool acceptsInput => !blocksInput && !Loader.isShown;

    internal static void Reset(FrameLoop stage)
    {
        PointerDown = PointerUp = null;
        LinkPressed = null;
        (pointers, keys, haste, blocksInput, gone) = (new(), new(), new(), false, default);
        Keyboard.Reset();
        Composition.Reset();
        Pointers.Reset();
        Pad.Reset();
        LastDevice.Reset();
        stage.Input += Hear;
    }

    private static void Hear(InputEvent happened)
    {
        if (happened is { isPad: true, isPadLetGo: false } && WindowSystem.Current?.IsLedBy(Pad.Get(happened.pad)) == false) return;
        LastDevice.Hear(happened);
        haste.Hear(happened);
        pointers.Hear(happened);
        keys.Hear(happened);
    }
}
