using KX;

namespace Stage.Input;

/// <summary>Where the sticks of any gamepad point right now, for whoever asks every frame instead of waiting for events.</summary>
public static class PadSticks
{
    /// <summary>Up to 1 long, with y down.</summary>
    public static Vector2 left { get; private set; }

    internal static void Hear(in InputEvent happened)
    {
        if (happened is { kind: InputKind.PadStick, rightStick: false }) left = happened.position;
    }

    internal static void Reset() => left = Vector2.zero;
}
