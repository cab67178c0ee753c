using SDL;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The gamepads, which come and go while the game runs.</summary>
public sealed unsafe class Gamepads : IDisposable
{
    /// <summary>Each gamepad stands at the place of its number. Numbers are used again when a gamepad leaves.</summary>
    private readonly List<Gamepad?> pads = [];

    /// <summary>Hands on what the event means to the stage, if it comes from a gamepad.</summary>
    public void Translate(in SDL_Event happened, Action<InputEvent> post)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                Open(happened.gdevice.which, post);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED when Find(happened.gdevice.which) is { } pad:
                Close(pad, post);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION when Find(happened.gaxis.which) is { } pad:
                pad.MoveAxis((SDL_GamepadAxis)happened.gaxis.axis, happened.gaxis.value, post);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP
                when Find(happened.gbutton.which) is { } pad:
                pad.Press(Gamepad.NameOf((SDL_GamepadButton)happened.gbutton.button), happened.gbutton.down, post);
                break;
        }
    }

    public void Dispose()
    {
        foreach (var pad in pads) pad?.Dispose();
        pads.Clear();
    }

    private Gamepad? Find(SDL_JoystickID id) => pads.Find(pad => pad?.id == id);

    private void Open(SDL_JoystickID id, Action<InputEvent> post)
    {
        var device = SDL_OpenGamepad(id);
        if (device == null || Find(id) != null) return;
        var place = pads.IndexOf(null);
        if (place < 0)
        {
            place = pads.Count;
            pads.Add(null);
        }
        var pad = pads[place] = new Gamepad(id, device, place);
        post(new(InputKind.PadFound) { pad = place, padFaces = pad.faces, motors = pad });
    }

    /// <summary>Whatever was held is let go, since nobody can do that any more.</summary>
    private void Close(Gamepad pad, Action<InputEvent> post)
    {
        pad.LetGo(post);
        pad.Dispose();
        pads[pad.number] = null;
        post(new(InputKind.PadGone) { pad = pad.number });
    }
}
