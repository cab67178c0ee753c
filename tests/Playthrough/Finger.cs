using KX;
using SDL;
using Stage.Windows;
using static SDL.SDL3;

namespace Playthrough;

/// <summary>A finger on the window. The game hears of it as of one on a real screen.</summary>
internal sealed unsafe class Finger(Person person)
{
    /// <summary>Seconds from one thing that the finger does to the next.</summary>
    private const float StepTime = 0.05f;

    /// <summary>In how many steps it comes from one place to another.</summary>
    private const int Steps = 4;

    public void Tap(Vector2 place) => Drag(place, place);

    public void Hold(Vector2 place, float seconds)
    {
        Tell(SDL_EventType.SDL_EVENT_FINGER_DOWN, place);
        person.Wait(seconds);
        Tell(SDL_EventType.SDL_EVENT_FINGER_UP, place);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        Tell(SDL_EventType.SDL_EVENT_FINGER_DOWN, from);
        for (var step = 1; step <= Steps && from != to; step++)
            Tell(SDL_EventType.SDL_EVENT_FINGER_MOTION, Vector2.Lerp(from, to, (float)step / Steps));
        Tell(SDL_EventType.SDL_EVENT_FINGER_UP, to);
    }

    /// <param name="place">In units of the stage. The system tells places of fingers as parts of the window.</param>
    private void Tell(SDL_EventType what, Vector2 place)
    {
        var happened = new SDL_Event
        {
            tfinger = new()
            {
                type = what,
                fingerID = (SDL_FingerID)1,
                x = place.x / WindowSystem.screen.width,
                y = place.y / WindowSystem.screen.height,
            },
        };
        SDL_PushEvent(&happened);
        person.Wait(StepTime);
    }
}
