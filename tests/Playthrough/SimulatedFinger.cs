using KX;
using SDL;
using Stage.Windows;
using static SDL.SDL3;

namespace Playthrough;

/// <summary>Simulates a finger on a touchscreen. The game receives the same events as from a real one.</summary>
internal sealed unsafe class SimulatedFinger(SimulatedPerson person)
{
    /// <summary>The number of seconds between two events.</summary>
    private const float StepTime = 0.05f;

    /// <summary>The number of steps in which the finger moves from one place to another.</summary>
    private const int Steps = 4;

    public void Tap(Vector2 place) => Drag(place, place);

    public void Hold(Vector2 place, float seconds)
    {
        SendEvent(SDL_EventType.SDL_EVENT_FINGER_DOWN, place);
        person.Wait(seconds);
        SendEvent(SDL_EventType.SDL_EVENT_FINGER_UP, place);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        SendEvent(SDL_EventType.SDL_EVENT_FINGER_DOWN, from);
        for (var step = 1; step <= Steps && from != to; step++)
            SendEvent(SDL_EventType.SDL_EVENT_FINGER_MOTION, Vector2.Lerp(from, to, (float)step / Steps));
        SendEvent(SDL_EventType.SDL_EVENT_FINGER_UP, to);
    }

    /// <param name="place">The place in units of the stage. The event itself needs it as a fraction of the window's size.</param>
    private void SendEvent(SDL_EventType what, Vector2 place)
    {
        var systemEvent = new SDL_Event
        {
            tfinger = new()
            {
                type = what,
                fingerID = (SDL_FingerID)1,
                x = place.x / WindowSystem.screen.width,
                y = place.y / WindowSystem.screen.height,
            },
        };
        SDL_PushEvent(&systemEvent);
        person.Wait(StepTime);
    }
}
