using KX;
using KX.Taptic;

namespace Stage.Input;

public enum InputKind
{
    PointerMoved, PointerDown, PointerUp, PointerCancelled, Wheel, KeyDown, KeyUp, Text, PadDown, PadUp, PadStick,
    PadFound, PadGone,
    FocusGained, FocusLost,
}

/// <summary>Something a person did. The fields that its kind does not need stay at their defaults.</summary>
public readonly record struct InputEvent(InputKind kind)
{
    /// <summary>0 the mouse, above it a finger.</summary>
    public int pointer { get; init; }

    /// <summary>0 the left mouse button or a finger, 1 the right, 2 the middle one.</summary>
    public int button { get; init; }

    /// <summary>In pixels from the window's upper left corner; for a stick its direction (y down), for the wheel its turns.</summary>
    public Vector2 position { get; init; }

    public Key key { get; init; }

    /// <summary>Whether the key was held and repeats itself.</summary>
    public bool repeated { get; init; }

    public string? text { get; init; }

    /// <summary>Which gamepad, from 0 on.</summary>
    public int pad { get; init; }

    public PadButton padButton { get; init; }

    /// <summary>What is printed on that gamepad.</summary>
    public PadFaces padFaces { get; init; }

    /// <summary>The motors of a gamepad that was found.</summary>
    public IRumble? motors { get; init; }

    /// <summary>Whether the right stick moved instead of the left.</summary>
    public bool rightStick { get; init; }

    public bool isPad => kind is InputKind.PadDown or InputKind.PadUp or InputKind.PadStick or InputKind.PadFound or InputKind.PadGone;

    /// <summary>Whether it tells the place of a mouse or finger.</summary>
    public bool isPointer => kind is InputKind.PointerMoved or InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerCancelled;
}
