using KX;
using KX.Taptic;

namespace Stage.Input;

public enum InputKind
{
    PointerMoved, PointerDown, PointerUp, PointerCancelled, Wheel, KeyDown, KeyUp, Text, Composing, PadDown, PadUp, PadStick,
    PadFound, PadGone,
    FocusGained, FocusLost,
}

/// <summary>Something a person did. The fields that its kind does not need stay at their defaults.</summary>
public readonly record struct InputEvent(InputKind kind)
{
    /// <summary>The number of the pointer: 0 for the mouse, and more for a finger.</summary>
    public int pointer { get; init; }

    /// <summary>The number of the button: 0 for the left one or a finger, 1 for the right, 2 for the middle one.</summary>
    public int button { get; init; }

    /// <summary>
    /// The place in pixels from the window's upper left corner. For a stick it is the direction (y down), for the wheel its turns, above 0 to where
    /// contents begin.
    /// </summary>
    public Vector2 position { get; init; }

    /// <summary>Whether the wheel's turns are the other way round, since the person wants contents to follow the fingers.</summary>
    public bool isNatural { get; init; }

    public Key key { get; init; }

    /// <summary>Whether the key was held and repeats itself.</summary>
    public bool repeated { get; init; }

    public string? text { get; init; }

    /// <inheritdoc cref="Composition.caret"/>
    public int caret { get; init; }

    /// <summary>The number of the gamepad, from 0 on.</summary>
    public int pad { get; init; }

    public PadButton padButton { get; init; }

    /// <summary>What is printed on that gamepad.</summary>
    public PadFaces padFaces { get; init; }

    /// <summary>The motors of a gamepad that was found.</summary>
    public IRumble? motors { get; init; }

    /// <summary>Whether the gamepad that was found is surely the one that had this number before.</summary>
    public bool isSamePad { get; init; }

    /// <summary>Whether the right stick moved instead of the left.</summary>
    public bool rightStick { get; init; }

    public bool isPad => kind is InputKind.PadDown or InputKind.PadUp or InputKind.PadStick or InputKind.PadFound or InputKind.PadGone;

    /// <summary>Whether a gamepad's button came up, or one of its sticks is back at rest.</summary>
    public bool isPadLetGo => kind == InputKind.PadUp || (kind == InputKind.PadStick && position == Vector2.zero);

    /// <summary>Whether the event tells the place of a mouse or finger.</summary>
    public bool isPointer => kind is InputKind.PointerMoved or InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerCancelled;
}
