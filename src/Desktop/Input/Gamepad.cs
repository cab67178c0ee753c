using KX;
using KX.Taptic;
using SDL;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop;

/// <summary>One gamepad: its input state and its motors.</summary>
internal sealed unsafe class Gamepad(SDL_JoystickID id, SDL_Gamepad* device, int number) : IRumble, IDisposable
{
    private const float AxisRange = 32767;

    /// <summary>A stick counts as resting below this share of its full tilt, because sticks rarely return exactly to the middle.</summary>
    private const float DeadZone = 0.15f;

    private readonly HashSet<PadButton> held = [];
    private readonly Vector2[] sticks = new Vector2[2]; // the left one first

    public PadLabels labels { get; } = SDL_GetGamepadButtonLabel(device, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH) switch
    {
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_A => PadLabels.Letters,
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => PadLabels.SwappedLetters,
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => PadLabels.Shapes,
        _ => PadLabels.Unknown,
    };

    public SDL_JoystickID id { get; } = id;

    public int number { get; } = number;

    public bool isAvailable => SDL_GetBooleanProperty(SDL_GetGamepadProperties(device), SDL_PROP_GAMEPAD_CAP_RUMBLE_BOOLEAN, false);

    public static PadButton NameOf(SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => PadButton.South,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => PadButton.East,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => PadButton.West,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => PadButton.North,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => PadButton.Up,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => PadButton.Down,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => PadButton.Left,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => PadButton.Right,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => PadButton.LeftShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => PadButton.RightShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK => PadButton.LeftStick,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK => PadButton.RightStick,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => PadButton.Start,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => PadButton.Back,
        _ => PadButton.None,
    };

    public void Press(PadButton button, bool down, Action<InputEvent> post)
    {
        if (button == PadButton.None || !(down ? held.Add(button) : held.Remove(button))) return;
        post(new(down ? InputKind.PadDown : InputKind.PadUp) { pad = number, padLabels = labels, padButton = button });
    }

    public void MoveAxis(SDL_GamepadAxis axis, short value, Action<InputEvent> post)
    {
        var amount = value / AxisRange;
        if (axis == SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER) Pull(PadButton.LeftTrigger, amount, post);
        else if (axis == SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER) Pull(PadButton.RightTrigger, amount, post);
        else Move(axis, amount, post);
    }

    public void ReleaseAll(Action<InputEvent> post)
    {
        foreach (var button in held.ToArray()) Press(button, false, post);
        for (var axis = SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX; axis <= SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY; axis++) Move(axis, 0, post);
    }

    public void Rumble(float strength, float seconds)
    {
        var power = (ushort)(Math.Clamp(strength, 0, 1) * ushort.MaxValue);
        SDL_RumbleGamepad(device, power, power, (uint)(seconds * 1000));
    }

    public void Dispose() => SDL_CloseGamepad(device);

    /// <summary>
    /// Treats a trigger as a button. The threshold for releasing it is lower than the one for pressing it, so that a trembling finger doesn't press
    /// it repeatedly.
    /// </summary>
    private void Pull(PadButton trigger, float amount, Action<InputEvent> post)
        => Press(trigger, amount > (held.Contains(trigger) ? 0.3f : 0.5f), post);

    private void Move(SDL_GamepadAxis axis, float amount, Action<InputEvent> post)
    {
        var isRight = axis is SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY;
        ref var stick = ref sticks[isRight ? 1 : 0];
        var wasResting = stick.magnitude < DeadZone;
        if (axis is SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX) stick.x = amount;
        else stick.y = amount;
        var isResting = stick.magnitude < DeadZone;
        if (isResting && wasResting) return;
        post(new(InputKind.PadStick) { pad = number, padLabels = labels, rightStick = isRight, position = isResting ? Vector2.zero : stick });
    }
}
