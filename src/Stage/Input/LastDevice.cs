using KX.Engine;

namespace Stage.Input;

public enum InputDevice { Mouse, Touch, Keyboard, Gamepad }

/// <summary>What the player used last. Prompts and the selection frame follow it.</summary>
public static class LastDevice
{
    public static InputDevice current { get; private set; }

    /// <summary>The gamepad that was used last.</summary>
    public static Pad pad { get; private set; } = Pad.any;

    public static event Action<InputDevice>? Changed;

    /// <summary>Seconds after which nobody seems to look any more.</summary>
    public const float Patience = 20;

    private static double lastUse;

    /// <summary>Nobody has done anything for a while. Then all rests that only moves to be looked at, so that it costs nothing.</summary>
    public static bool isIdle => idleTime > Patience;

    /// <summary>Seconds since anybody has done anything.</summary>
    public static double idleTime => Frame.RealTime - lastUse;

    /// <summary>Whether the player moves a selection instead of pointing.</summary>
    public static bool isSelecting => current is InputDevice.Keyboard or InputDevice.Gamepad;

    internal static void Hear(in InputEvent happened)
    {
        InputDevice? device = happened.kind switch
        {
            InputKind.KeyDown => InputDevice.Keyboard,
            InputKind.PadDown => InputDevice.Gamepad,
            InputKind.PadStick when happened.position.magnitude > 0.5f => InputDevice.Gamepad, // less is a stick at rest
            InputKind.Wheel => InputDevice.Mouse,
            _ when happened.isPointer => happened.pointer == 0 ? InputDevice.Mouse : InputDevice.Touch,
            _ => null,
        };
        if (device == InputDevice.Gamepad) pad = Pad.Get(happened.pad);
        if (device != null) lastUse = Frame.RealTime;
        if (device is not { } used || used == current) return;
        current = used;
        Changed?.Invoke(used);
    }

    internal static void Reset() => (current, pad, Changed, lastUse) = (InputDevice.Mouse, Pad.any, null, Frame.RealTime);
}
