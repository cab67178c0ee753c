using KX.Engine;

namespace Stage.Input;

public enum InputDevice { Mouse, Touch, Keyboard, Gamepad }

/// <summary>What the player used last. Prompts and the selection frame follow it.</summary>
public static class LastDevice
{
    /// <summary>All that was used, the last one last. Each gamepad counts for itself, and the mouse is always there.</summary>
    private static readonly List<(InputDevice device, Pad? pad)> used = [(InputDevice.Mouse, null)];

    public static InputDevice current => used[^1].device;

    /// <summary>What whoever leads the windows used last. Those who have a gamepad to themselves don't lead them.</summary>
    public static InputDevice ofLeader => used.FindLast(use => use.pad is not { isTaken: true }).device;

    /// <summary>The gamepad that was used last.</summary>
    public static Pad pad => used.FindLast(use => use.pad != null).pad ?? Pad.any;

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

    /// <summary>Whether anybody has pressed a button of the mouse since the program began. It may lie there and only be moved.</summary>
    public static bool hasClicked { get; private set; }

    /// <summary>Somebody leads the windows from now on who had only their own gamepad to play with.</summary>
    public static void HandTo(Pad pad) => Use(InputDevice.Gamepad, pad);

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
        if (device is not { } now) return;
        lastUse = Frame.RealTime;
        hasClicked |= now == InputDevice.Mouse && happened.kind == InputKind.PointerDown;
        Use(now, now == InputDevice.Gamepad ? Pad.Get(happened.pad) : null);
    }

    /// <summary>
    /// Somebody has a gamepad to themselves from now on. The press by which they took it hasn't put it into the hands of whoever leads the windows:
    /// these have what they used before, as far as that is still there.
    /// </summary>
    public static void Forget(Pad taken)
    {
        var before = current;
        used.RemoveAll(use => use.pad == taken || use.pad is { isGone: true });
        TellChange(before);
    }

    internal static void Reset()
    {
        used.Clear();
        used.Add((InputDevice.Mouse, null));
        (Changed, lastUse, hasClicked) = (null, Frame.RealTime, false);
    }

    private static void Use(InputDevice device, Pad? pad)
    {
        if (used[^1] == (device, pad)) return;
        var before = current;
        used.Remove((device, pad));
        used.Add((device, pad));
        TellChange(before);
    }

    private static void TellChange(InputDevice before)
    {
        if (current != before) Changed?.Invoke(current);
    }
}
