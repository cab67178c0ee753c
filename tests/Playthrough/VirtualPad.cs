using KX;
using SDL;
using static SDL.SDL3;

namespace Playthrough;

/// <summary>
/// A gamepad that exists only in this process. The system reports it like any other. Buttons have their names in SDL: "a" is the lowest one, whatever
/// is printed on it, and triggers are buttons, too.
/// </summary>
internal sealed unsafe class VirtualPad(SimulatedPerson person)
{
    /// <summary>How many seconds a button is held, and also the pause after it.</summary>
    private const float PressTime = 0.07f;

    private SDL_JoystickID id;
    private SDL_Joystick* device;

    public void Plug()
    {
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
        };
        id = SDL_AttachVirtualJoystick(&description);
        device = SDL_OpenJoystick(id);
        if (device == null) throw new InvalidOperationException($"The virtual gamepad can't be connected: {SDL_GetError()}");
        person.Wait(PressTime);
    }

    public void Unplug()
    {
        SDL_CloseJoystick(device);
        SDL_DetachVirtualJoystick(id);
        device = null;
        person.Wait(PressTime);
    }

    public void Press(string button)
    {
        Hold(button);
        LetGo(button);
    }

    public void Hold(string button) => Set(button, true);

    public void LetGo(string button) => Set(button, false);

    /// <summary>Pushes the left stick for some time, and releases it.</summary>
    public void Push(Vector2 way, float seconds)
    {
        Push(way);
        person.Wait(seconds);
        Push(Vector2.zero);
        person.Wait(PressTime);
    }

    /// <param name="way">The position of the left stick, at most 1 from the centre, with y pointing down.</param>
    public void Push(Vector2 way)
    {
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, (short)(way.x * short.MaxValue));
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, (short)(way.y * short.MaxValue));
    }

    private void Set(string name, bool isHeld)
    {
        var (button, trigger) = (SDL_GetGamepadButtonFromString(name), SDL_GetGamepadAxisFromString(name));
        if (button != SDL_GamepadButton.SDL_GAMEPAD_BUTTON_INVALID) SDL_SetJoystickVirtualButton(device, (int)button, isHeld);
        else if (trigger >= SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER)
            SDL_SetJoystickVirtualAxis(device, (int)trigger, isHeld ? short.MaxValue : short.MinValue);
        else throw new ArgumentException($"No gamepad has a button \"{name}\"");
        person.Wait(PressTime);
    }
}
