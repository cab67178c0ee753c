using KX;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The text that the player writes, with whatever the system offers for it.</summary>
internal sealed unsafe class Writing(SDL_Window* window)
{
    private readonly SDL_Window* window = window;
    private Rect? shown;

    /// <summary>Starts or ends it. The place is where the text goes, in pixels: suggestions for it must not cover it.</summary>
    /// <param name="density">Pixels for each unit in which the system counts the window's places.</param>
    public void SetPlace(Rect? pixels, float density)
    {
        if (pixels == shown) return;
        shown = pixels;
        if (pixels is not { } place)
        {
            SDL_StopTextInput(window);
            SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_TEXT_EDITING, (uint)SDL_EventType.SDL_EVENT_TEXT_INPUT); // the last word is written already
            return;
        }
        var (position, size) = (place.position / density, place.size / density);
        var area = new SDL_Rect { x = (int)position.x, y = (int)position.y, w = (int)size.x, h = (int)size.y };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }
}
