using KX;
using KX.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The program's window.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    private readonly SDL_Window* window;
    private Rect? textPlace;

    /// <summary>Opens a window of a size in units, which the display's scale turns into pixels.</summary>
    public GameWindow(string title, int width, int height)
    {
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0"); // with it every click comes twice under some window managers
        X11Errors.Ignore();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
        var scale = MathF.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()));
        (width, height) = ((int)(width * scale), (int)(height * scale));
        GlSurface.PrepareWindow();
        window = SDL_CreateWindow(title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        surface = window == null ? null! : GlSurface.TryCreate(window)!;
        if (surface == null)
        {
            Log.Warning($"There is no OpenGL here, so everything is drawn by the processor: {SDL_GetError()}");
            if (window != null) SDL_DestroyWindow(window);
            window = SDL_CreateWindow(title, width, height, Flags);
            if (window == null) throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
            surface = new CpuSurface(window);
        }
        SDL_SetWindowMinimumSize(window, 640, 360);
    }

    public IWindowSurface surface { get; }

    /// <summary>Pixels for each unit in which the system counts the window's places.</summary>
    public float pixelDensity => SDL_GetWindowPixelDensity(window);

    public (int width, int height) size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    public bool isMinimized => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>Seconds from one picture of the display to the next.</summary>
    public double refreshInterval
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode != null && mode->refresh_rate > 0 ? 1 / mode->refresh_rate : 1 / 60.0;
        }
    }

    public SKCanvas BeginFrame()
    {
        var (width, height) = size;
        return surface.Begin(width, height);
    }

    public void Present() => surface.Present();

    /// <summary>
    /// Starts or ends the writing of text, with whatever the system offers for it. The place is where the text goes, in
    /// pixels: suggestions for it must not cover it.
    /// </summary>
    public void SetTextPlace(Rect? pixels)
    {
        if (pixels == textPlace) return;
        textPlace = pixels;
        if (pixels is not { } place)
        {
            SDL_StopTextInput(window);
            return;
        }
        var (position, size) = (place.position / pixelDensity, place.size / pixelDensity);
        var area = new SDL_Rect { x = (int)position.x, y = (int)position.y, w = (int)size.x, h = (int)size.y };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void ToggleFullScreen()
        => SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    public void Dispose()
    {
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
