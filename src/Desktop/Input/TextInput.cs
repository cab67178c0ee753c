using KX;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Text input with the help of the system's input method.</summary>
internal sealed unsafe class TextInput(SDL_Window* window)
{
    private readonly SDL_Window* window = window;
    private Rect? shown;

    /// <summary>
    /// Starts text input in a field with this area, in pixels. The system's suggestions don't cover the area. Null stops text input.
    /// </summary>
    /// <param name="density">Pixels per unit of the system's window coordinates.</param>
    public void SetArea(Rect? pixels, float density)
    {
        if (pixels == shown) return;
        shown = pixels;
        if (pixels is not { } place)
        {
            SDL_StopTextInput(window);
            SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_TEXT_EDITING, (uint)SDL_EventType.SDL_EVENT_TEXT_INPUT); // the field already has their text
            return;
        }
        var (position, size) = (place.position / density, place.size / density);
        var area = new SDL_Rect { x = (int)position.x, y = (int)position.y, w = (int)size.x, h = (int)size.y };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }
}
