using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop.Tests;

public sealed unsafe class GamepadsTests : IDisposable
{
    private static ushort power;

    private readonly Gamepads gamepads = new();
    private readonly List<InputEvent> heard = [];

    public GamepadsTests() => Assert.True(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());

    public void Dispose()
    {
        gamepads.Dispose();
        SDL_Quit();
    }

    [Fact]
    public void ButtonsTriggersAndSticksBecomeInputEvents()
    {
        var pad = Plug();
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        Assert.Equal([new(InputKind.PadDown) { padLabels = PadLabels.Letters, padButton = PadButton.South }], ReadEvents());

        Pull(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 0.6f);
        Assert.Equal([new(InputKind.PadDown) { padLabels = PadLabels.Letters, padButton = PadButton.RightTrigger }], ReadEvents());
        Pull(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 0.4f);
        Assert.Empty(ReadEvents());
        Pull(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 0);
        Assert.Equal([new(InputKind.PadUp) { padLabels = PadLabels.Letters, padButton = PadButton.RightTrigger }], ReadEvents());

        Pull(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY, 0.1f);
        Assert.Empty(ReadEvents());
        Pull(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY, 1);
        Assert.Equal([new(InputKind.PadStick) { padLabels = PadLabels.Letters, rightStick = true, position = new(0, 1) }], ReadEvents());
        Pull(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY, 0.1f);
        Assert.Equal([new(InputKind.PadStick) { padLabels = PadLabels.Letters, rightStick = true }], ReadEvents());
    }

    [Fact]
    public void HeldButtonsAreReleasedWhenTheGamepadDisconnects()
    {
        var pad = Plug();
        Plug();
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START, true);
        ReadEvents();
        SDL_DetachVirtualJoystick(SDL_GetJoystickID(pad));
        Assert.Equal([new(InputKind.PadUp) { padLabels = PadLabels.Letters, padButton = PadButton.Start }, new(InputKind.PadGone)], ReadEvents());

        pad = Plug(); // gets the free number again
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START, true);
        Assert.Equal(0, Assert.Single(ReadEvents()).pad);
    }

    [Fact]
    public void ConnectedGamepadCanRumble()
    {
        Plug();
        var motors = heard[0].motors!;
        Assert.True(motors.isAvailable);
        motors.Rumble(0.5f, 0.1f);
        Assert.Equal(0.5f, power / (float)ushort.MaxValue, 0.01f);
    }

    private SDL_Joystick* Plug()
    {
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
            Rumble = &Feel,
        };
        var id = SDL_AttachVirtualJoystick(&description);
        ReadEvents();
        return SDL_GetJoystickFromID(id);
    }

    /// <summary>Moves an axis. At rest, a trigger has the lowest value, and a stick is in the middle.</summary>
    private static void Pull(SDL_Joystick* pad, SDL_GamepadAxis axis, float amount)
    {
        var isTrigger = axis >= SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER;
        SDL_SetJoystickVirtualAxis(pad, (int)axis, (short)((isTrigger ? amount * 2 - 1 : amount) * short.MaxValue));
    }

    private InputEvent[] ReadEvents()
    {
        heard.Clear();
        SDL_UpdateJoysticks();
        SDL_Event systemEvent;
        while (SDL_PollEvent(&systemEvent)) gamepads.Translate(systemEvent, heard.Add);
        return [.. heard];
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Feel(nint data, ushort low, ushort high)
    {
        power = low;
        return true;
    }
}
