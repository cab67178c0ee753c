using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows.Routing;

namespace Stage.Windows;

// What people do, and whom it reaches.
public static partial class WindowSystem
{
    private static PointerRouter pointers = new();
    private static KeyRouter keys = new();

    /// <summary>While it is set no element takes presses or keys; the events for everybody still come.</summary>
    public static bool blocksInput { get; set; }

    /// <summary>What holds the keyboard, or is selected with keys or a gamepad.</summary>
    public static WindowObject? Selected => keys.selected;

    public static void Select(WindowObject? part) => keys.Select(part);

    /// <summary>Selects what the topmost window begins with, for players who move a selection. Those who point don't have any.</summary>
    public static void SelectFirst()
    {
        if (LastDevice.isSelecting && Current is { } window) Select(Navigation.First(window));
    }

    /// <summary>The uppermost element that a press at this place of the stage would reach.</summary>
    public static WindowObject? FindAt(Vector2 place)
    {
        for (var i = root.Children.Count - 1; i >= 0; i--)
            if (root.Children[i] is LayoutWindow { isOnScreen: true } window && window.FindAt(place) is { } found) return found;
        return null;
    }

    /// <summary>What the mouse points at: the uppermost element and all around it.</summary>
    public static IReadOnlyList<WindowObject> Hovered => pointers.hovered;

    /// <summary>Whether the back key went down in this frame and nobody has acted on it. Whoever asks acts on it.</summary>
    internal static bool TakeBackKey() => keys.TakeBackKey();

    /// <summary>Once for each frame, when everything has found its place.</summary>
    internal static void StepInput()
    {
        pointers.UpdateHover();
        keys.Step();
    }

    internal static bool acceptsInput => !blocksInput && !isLoaderShown;

    private static void ResetInput(FrameLoop stage)
    {
        (pointers, keys, blocksInput) = (new(), new(), false);
        Keyboard.Reset();
        Pointers.Reset();
        Pad.Reset();
        LastDevice.Reset();
        stage.Input += Hear;
    }

    private static void Hear(InputEvent happened)
    {
        var isLetGo = happened.kind == InputKind.PadUp || (happened.kind == InputKind.PadStick && happened.position == Vector2.zero);
        if (happened.isPad && !isLetGo && Current?.IsLedBy(Pad.Get(happened.pad)) == false) return;
        LastDevice.Hear(happened);
        pointers.Hear(happened);
        keys.Hear(happened);
    }
}
