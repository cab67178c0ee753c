using KX.Engine;

namespace Stage.Input;

/// <summary>Translates a gamepad's input to the keys that move a selection, confirm it and go back, with automatic repeat.</summary>
internal sealed class PadNavigation
{
    private const double FirstRepeat = 0.4, NextRepeat = 0.12;

    /// <summary>The shortest pause between two repeats in seconds, and the factor by which the pause shrinks after each repeat.</summary>
    private const double FastestRepeat = 0.06, Haste = 0.95;

    private Key held;
    private double repeatAt, pause;

    /// <summary>The key pressed by this event, if any.</summary>
    public Key Translate(in InputEvent inputEvent) => inputEvent.kind switch
    {
        InputKind.PadDown when inputEvent.padButton == PadButton.South => Key.Enter,
        InputKind.PadDown when inputEvent.padButton is PadButton.East or PadButton.Start => Key.Escape,
        InputKind.PadDown => Hold(KeyOf(inputEvent.padButton)),
        InputKind.PadUp when KeyOf(inputEvent.padButton) == held => Hold(Key.None),
        InputKind.PadStick when !inputEvent.rightStick && KeyOf(inputEvent) is var key && key != held => Hold(key),
        _ => Key.None,
    };

    public Key Repeat()
    {
        if (held == Key.None || Frame.RealTime < repeatAt) return Key.None;
        repeatAt = Frame.RealTime + pause;
        pause = Math.Max(FastestRepeat, pause * Haste);
        return held;
    }

    private Key Hold(Key key)
    {
        held = key;
        (repeatAt, pause) = (Frame.RealTime + FirstRepeat, NextRepeat);
        return key;
    }

    private static Key KeyOf(PadButton button) => button switch
    {
        PadButton.Left => Key.Left,
        PadButton.Right => Key.Right,
        PadButton.Up => Key.Up,
        PadButton.Down => Key.Down,
        _ => Key.None,
    };

    private static Key KeyOf(in InputEvent stick)
    {
        var (x, y) = (stick.position.x, stick.position.y);
        if (MathF.Max(MathF.Abs(x), MathF.Abs(y)) < 0.6f) return Key.None;
        if (MathF.Abs(x) > MathF.Abs(y)) return x < 0 ? Key.Left : Key.Right;
        return y < 0 ? Key.Up : Key.Down;
    }
}
