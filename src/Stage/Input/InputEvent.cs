using KX;
using KX.Taptic;

namespace Stage.Input;

public enum InputKind
{
    PointerMoved, PointerDown, PointerUp, PointerCancelled, Wheel, KeyDown, KeyUp, Text, Composing, PadDown, PadUp, PadStick,
    PadFound, PadGone,
    FocusGained, FocusLost,
}

/// <summary>An input event. Fields that its kind doesn't need keep their defaults.</summary>
public readonly record struct InputEvent(InputKind kind)
{
    /// <summary>The pointer's index: 0 for the mouse, above 0 for a finger.</summary>
    public int pointer { get; init; }

    /// <summary>The button's index: 0 for left or a finger, 1 for right, 2 for middle.</summary>
    public int button { get; init; }

    /// <summary>
    /// A pointer's position from the window's upper left corner, a stick's direction with y down, or the notches by which the wheel was turned.
    /// Pointer positions are posted in pixels, and <see cref="Scene.FrameLoop"/> converts them to stage units. Notches are positive towards the start
    /// of the content.
    /// </summary>
    public Vector2 position { get; init; }

    /// <summary>Whether natural scrolling is on in the system, which inverts the wheel.</summary>
    public bool isNatural { get; init; }

    public Key key { get; init; }

    /// <summary>Whether this is an automatic repeat of a held key.</summary>
    public bool repeated { get; init; }

    public string? text { get; init; }

    /// <inheritdoc cref="TextComposition.caret"/>
    public int caret { get; init; }

    /// <summary>The gamepad's index, from 0.</summary>
    public int pad { get; init; }

    public PadButton padButton { get; init; }

    /// <summary>The labels on the buttons of the gamepad.</summary>
    public PadLabels padLabels { get; init; }

    /// <summary>The motors of a newly connected gamepad.</summary>
    public IRumble? motors { get; init; }

    /// <summary>Whether the connected gamepad is certainly the one that had this index before.</summary>
    public bool isSamePad { get; init; }

    /// <summary>Whether the right stick moved instead of the left.</summary>
    public bool rightStick { get; init; }

    public bool isPad => kind is InputKind.PadDown or InputKind.PadUp or InputKind.PadStick or InputKind.PadFound or InputKind.PadGone;

    /// <summary>Whether a gamepad's button was released, or a stick is back at rest.</summary>
    public bool isPadRelease => kind == InputKind.PadUp || (kind == InputKind.PadStick && position == Vector2.zero);

    /// <summary>Whether the event has the position of a mouse or finger.</summary>
    public bool isPointer => kind is InputKind.PointerMoved or InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerCancelled;
}
