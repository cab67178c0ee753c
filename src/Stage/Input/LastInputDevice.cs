using KX.Engine;

namespace Stage.Input;

public enum InputDevice { Mouse, Touch, Keyboard, Gamepad }

/// <summary>The input device that the player used last. Prompts and the selection frame depend on it.</summary>
public static class LastInputDevice
{
    /// <summary>The devices used, the latest last. The mouse is always in the list, and each gamepad has its own entry.</summary>
    private static readonly List<(InputDevice device, Pad? pad)> used = [(InputDevice.Mouse, null)];

    public static InputDevice current => used[^1].device;

    /// <summary>The device used last, not counting gamepads that are assigned to a player.</summary>
    public static InputDevice ofLeader => used.FindLast(use => use.pad is not { isTaken: true }).device;

    /// <summary>The gamepad that was used last; <see cref="Pad.any"/> if there is none.</summary>
    public static Pad pad => used.FindLast(use => use.pad != null).pad ?? Pad.any;

    public static event Action<InputDevice>? Changed;

    /// <summary>Seconds without input after which the player seems to be away.</summary>
    public const float IdleTimeout = 20;

    private static double lastUse;

    /// <summary>Whether there has been no input for a while. Purely decorative animations stop then, to save power.</summary>
    public static bool isIdle => idleTime > IdleTimeout;

    /// <summary>Seconds since the last input.</summary>
    public static double idleTime => Frame.RealTime - lastUse;

    /// <summary>Whether the player moves a selection instead of pointing.</summary>
    public static bool isSelecting => current is InputDevice.Keyboard or InputDevice.Gamepad;

    /// <summary>
    /// Whether a mouse button was ever pressed since the program started. Mere movements don't count, because somebody may only bump against the
    /// mouse.
    /// </summary>
    public static bool hasClicked { get; private set; }

    /// <summary>Makes a gamepad the current device, even if it is assigned to one player.</summary>
    public static void SwitchTo(Pad pad) => Use(InputDevice.Gamepad, pad);

    internal static void Handle(in InputEvent inputEvent)
    {
        InputDevice? device = inputEvent.kind switch
        {
            InputKind.KeyDown => InputDevice.Keyboard,
            InputKind.PadDown => InputDevice.Gamepad,
            InputKind.PadStick when inputEvent.position.magnitude > 0.5f => InputDevice.Gamepad, // a slight tilt may be accidental
            InputKind.Wheel => InputDevice.Mouse,
            _ when inputEvent.isPointer => inputEvent.pointer == 0 ? InputDevice.Mouse : InputDevice.Touch,
            _ => null,
        };
        if (device is not { } now) return;
        lastUse = Frame.RealTime;
        hasClicked |= now == InputDevice.Mouse && inputEvent.kind == InputKind.PointerDown;
        Use(now, now == InputDevice.Gamepad ? Pad.Get(inputEvent.pad) : null);
    }

    /// <summary>
    /// Forgets that a gamepad was used, because its player doesn't control the windows. The last other device then counts as the current one.
    /// </summary>
    public static void Forget(Pad taken)
    {
        var before = current;
        used.RemoveAll(use => use.pad == taken || use.pad is { isGone: true });
        RaiseChanged(before);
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
        RaiseChanged(before);
    }

    private static void RaiseChanged(InputDevice before)
    {
        if (current != before) Changed?.Invoke(current);
    }
}
