using KX;

namespace Stage.Input;

public enum TouchPhase { Began, Held, Ended, Cancelled }

/// <summary>A finger on the screen. In the frame in which it is lifted, it is still in <see cref="Pointers.touches"/>.</summary>
public readonly record struct Touch(int pointer, Vector2 position, TouchPhase phase);

/// <summary>The state of the mouse and the fingers, with positions in stage units.</summary>
public static class Pointers
{
    private static readonly List<Touch> fingers = [];
    private static readonly HashSet<int> buttons = [];

    public static Vector2 mouse { get; private set; }

    public static IReadOnlyList<Touch> touches => fingers;

    /// <summary>
    /// Whether natural scrolling, which inverts the wheel, was on at the last wheel event. Code that uses the wheel for anything but scrolling should
    /// undo the inversion.
    /// </summary>
    public static bool isWheelNatural { get; private set; }

    /// <summary>Whether a mouse button is held: 0 the left, 1 the right, 2 the middle one.</summary>
    public static bool IsMouseDown(int button = 0) => buttons.Contains(button);

    internal static void BeginFrame()
    {
        for (var i = fingers.Count - 1; i >= 0; i--)
        {
            if (fingers[i].phase >= TouchPhase.Ended) fingers.RemoveAt(i);
            else fingers[i] = fingers[i] with { phase = TouchPhase.Held };
        }
    }

    internal static void Handle(in InputEvent inputEvent)
    {
        if (inputEvent.kind == InputKind.FocusLost) ReleaseAll();
        else if (inputEvent.kind == InputKind.Wheel) isWheelNatural = inputEvent.isNatural;
        else if (!inputEvent.isPointer) return;
        else if (inputEvent.pointer == 0) HandleMouse(inputEvent);
        else HandleFinger(inputEvent);
    }

    internal static void Reset()
    {
        ReleaseAll();
        (mouse, isWheelNatural) = (default, false);
    }

    private static void ReleaseAll()
    {
        buttons.Clear();
        fingers.Clear();
    }

    private static void HandleMouse(in InputEvent inputEvent)
    {
        mouse = inputEvent.position;
        if (inputEvent.kind == InputKind.PointerDown) buttons.Add(inputEvent.button);
        else if (inputEvent.kind != InputKind.PointerMoved) buttons.Remove(inputEvent.button);
    }

    private static void HandleFinger(in InputEvent inputEvent)
    {
        var pointer = inputEvent.pointer;
        var place = fingers.FindIndex(finger => finger.pointer == pointer);
        var phase = inputEvent.kind switch
        {
            InputKind.PointerDown => TouchPhase.Began,
            InputKind.PointerUp => TouchPhase.Ended,
            InputKind.PointerCancelled => TouchPhase.Cancelled,
            _ => place < 0 ? TouchPhase.Held : fingers[place].phase,
        };
        var touch = new Touch(pointer, inputEvent.position, phase);
        if (place >= 0) fingers[place] = touch;
        else if (phase == TouchPhase.Began) fingers.Add(touch);
    }
}
