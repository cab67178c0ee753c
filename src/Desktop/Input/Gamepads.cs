using KX.Engine;
using SDL;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The connected gamepads, which can change while the game runs.</summary>
public sealed unsafe class Gamepads : IDisposable
{
    private readonly List<Gamepad> pads = [];
    private readonly PadNumbers numbers = new();

    /// <summary>Translates an event from a gamepad into input events. Ignores all other system events.</summary>
    public void Translate(in SDL_Event systemEvent, Action<InputEvent> post)
    {
        switch (systemEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                Open(systemEvent.gdevice.which, post);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED when Find(systemEvent.gdevice.which) is { } pad:
                Close(pad, post);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION when Find(systemEvent.gaxis.which) is { } pad:
                pad.MoveAxis((SDL_GamepadAxis)systemEvent.gaxis.axis, systemEvent.gaxis.value, post);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP
                when Find(systemEvent.gbutton.which) is { } pad:
                pad.Press(Gamepad.NameOf((SDL_GamepadButton)systemEvent.gbutton.button), systemEvent.gbutton.down, post);
                break;
        }
    }

    public void Dispose()
    {
        foreach (var pad in pads) pad.Dispose();
        pads.Clear();
    }

    private Gamepad? Find(SDL_JoystickID id) => pads.Find(pad => pad.id == id);

    private void Open(SDL_JoystickID id, Action<InputEvent> post)
    {
        var device = SDL_OpenGamepad(id);
        if (device == null || Find(id) != null) return;
        var (number, isSame) = numbers.Take(SDL_GetGamepadSerial(device));
        var pad = new Gamepad(id, device, number);
        pads.Add(pad);
        Log.Info($"Gamepad {number + 1} is \"{SDL_GetGamepadName(device)}\"");
        post(new(InputKind.PadFound) { pad = number, padLabels = pad.labels, isSamePad = isSame, motors = pad });
    }

    /// <summary>Removes a disconnected gamepad and releases everything held on it.</summary>
    private void Close(Gamepad pad, Action<InputEvent> post)
    {
        pad.ReleaseAll(post);
        pad.Dispose();
        pads.Remove(pad);
        numbers.Free(pad.number);
        post(new(InputKind.PadGone) { pad = pad.number });
    }
}
