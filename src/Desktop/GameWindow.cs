using KX;
using KX.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The program's window, which is drawn by the graphics card or by the processor.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int UsualDpi = 96;

    /// <summary>How many seconds the window must stay in a place before this place is saved.</summary>
    private const double TimeToSettle = 0.5;

    private readonly SDL_Window* window;
    private readonly UpscaledCanvas upscaledCanvas = new();
    private readonly TextInput textInput;
    private (bool isFullScreen, bool verticalSync, bool neverSleeps) shown = (Screen.isFullScreen, true, true);
    private float resolution = 1;
    private (int width, int height) frameSize;
    private SKRectI? changedPart;

    /// <summary>The place saved for the next start.</summary>
    private WindowPlace? lastPlace = WindowPlace.Read();

    /// <summary>
    /// Where the window was opened; null at the first start, and after the player has moved it. If the saved place had to be fitted to the displays,
    /// the new one isn't saved, because the player hasn't chosen it.
    /// </summary>
    private WindowPlace? firstPlace;

    /// <summary>
    /// The window's current place, and since when it has been there. It is saved only after a while, because a window passes through other places
    /// while it is moved.
    /// </summary>
    private (WindowPlace? place, double time) seen;

    /// <summary>Opens the window where the player left it. At the first start it has the given size, multiplied by the display's scale.</summary>
    public GameWindow(string title, int width, int height)
    {
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0"); // otherwise some window managers deliver each click twice
        SDL_SetHint("SDL_APP_NAME", title); // shown in the system's volume settings, for example
        SDL_SetHint("SDL_APP_ID", title);
        X11Errors.Ignore();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new NoWindowException();
        var scale = MathF.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()));
        (width, height) = Fit(SDL_GetPrimaryDisplay(), width * scale, height * scale);
        firstPlace = lastPlace?.FitInto(ListDisplays());
        if (firstPlace is { area: var known }) (width, height, resolution) = (known.Width, known.Height, Screen.resolution);
        // Hidden until everything is set up, because each change of a visible window waits about a tenth of a second for the system.
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (Screen.isFullScreen) flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        GlSurface.PrepareWindow();
        var crashDetector = new GpuCrashDetector(DataFolder.Path);
        var isTried = crashDetector.Begin();
        window = isTried ? SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL) : null;
        surface = window == null ? null! : GlSurface.TryCreate(window, crashDetector)!;
        if (surface == null)
        {
            Log.Warning($"Drawing without the graphics card: {(isTried ? GlSurface.GetError() : crashDetector.refusal)}");
            crashDetector.End();
            if (window != null) SDL_DestroyWindow(window);
            SDL_SetHint("SDL_FRAMEBUFFER_ACCELERATION", "0"); // otherwise SDL could still show the frames through the graphics card
            window = SDL_CreateWindow(title, width, height, flags);
            if (window == null) throw new NoWindowException();
            surface = new CpuSurface(window);
        }
        textInput = new(window);
        SDL_SetWindowMinimumSize(window, 640, 360);
        if (firstPlace is { area: { Left: var left, Top: var top } }) SDL_SetWindowPosition(window, left, top);
        if (firstPlace is { isMaximised: true } && !Screen.isFullScreen) SDL_MaximizeWindow(window);
        SDL_ShowWindow(window);
        if (firstPlace is not { isMaximised: true } && !Screen.isFullScreen) ShowTitle(); // some desktops report the title bar only now
    }

    public IWindowSurface surface { get; }

    /// <summary>Pixels per unit of the system's window coordinates.</summary>
    public float pixelDensity => SDL_GetWindowPixelDensity(window);

    /// <summary>The display's scale; 1 while there is no display, such as when its cable is pulled.</summary>
    public float displayScale => SDL_GetDisplayContentScale(SDL_GetDisplayForWindow(window)) is > 0 and var scale ? scale : 1;

    public (int width, int height) size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>Whether the window can't be seen: minimised, or covered if the system reports that.</summary>
    public bool isHidden => (SDL_GetWindowFlags(window)
        & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    /// <summary>Seconds per frame of the display.</summary>
    public double refreshInterval
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode != null && mode->refresh_rate > 0 ? 1 / mode->refresh_rate : 1 / 60.0;
        }
    }

    /// <summary>The rendering resolution, as a share of the window's width and height.</summary>
    public float detail => Screen.isFullScreen ? Screen.detail * Screen.resolution : Screen.detail;

    /// <summary>Brings the window to the foreground, as far as the system allows it.</summary>
    public void Raise()
    {
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    /// <summary>Makes the window's icon blink in the taskbar until the player returns.</summary>
    public void RequestAttention() => SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    /// <summary>Sets the icon for the title bar and the taskbar.</summary>
    public void SetIcon(SKBitmap icon)
    {
        var picture = SystemPicture.Create(icon);
        SDL_SetWindowIcon(window, picture);
        SDL_DestroySurface(picture);
    }

    /// <summary>Returns the canvas for a new frame, at the resolution given by <see cref="detail"/>.</summary>
    public SKCanvas BeginFrame()
    {
        var (width, height) = frameSize = size;
        changedPart = null;
        return upscaledCanvas.Begin(surface.Begin(width, height), width, height, detail);
    }

    /// <summary>Returns the canvas with the last frame; null if that frame is lost. Only the given part may be changed.</summary>
    public SKCanvas? ResumeFrame(SKRectI part)
    {
        var (width, height) = size;
        if ((width, height) != frameSize) return null;
        changedPart = part;
        var canvas = surface.Begin(width, height);
        return detail == 1 && surface.keepsFrames ? canvas : upscaledCanvas.Resume(canvas);
    }

    public void Present() => surface.Present(upscaledCanvas.End(changedPart));

    /// <summary>Applies changed settings to the window, and updates the information about its display.</summary>
    public void ApplySettings()
    {
        if (shown.isFullScreen != Screen.isFullScreen)
        {
            SDL_SetWindowFullscreen(window, Screen.isFullScreen);
            SDL_SyncWindow(window); // otherwise the window could still report its old state
            if (!Screen.isFullScreen) ShowTitle();
        }
        if (shown.verticalSync != Screen.verticalSync) SDL_GL_SetSwapInterval(Screen.verticalSync ? 1 : 0);
        var neverSleeps = Screen.neverSleeps && Application.isFocused; // when another program has the focus, the player may be away
        if (shown.neverSleeps != neverSleeps) _ = neverSleeps ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        shown = (Screen.isFullScreen, Screen.verticalSync, neverSleeps);
        Screen.neverSleeps = false; // a running match sets this to true again in each frame
        Screen.dpi = displayScale * UsualDpi;
        var mode = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window));
        if (mode == null) return;
        if (!Screen.isFullScreen && resolution != Screen.resolution) Resize(mode->w, mode->h);
        Screen.displaySize = new((int)(mode->w * mode->pixel_density), (int)(mode->h * mode->pixel_density));
        if (mode->refresh_rate > 0) Screen.refreshRate = (int)MathF.Round(mode->refresh_rate);
    }

    /// <summary>Saves the window's place after a change. Call this once per frame.</summary>
    public void RememberPlace()
    {
        var flags = SDL_GetWindowFlags(window);
        if ((flags & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0) return;
        var place = FindPlace((flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0);
        if (place != seen.place) seen = (place, Frame.RealTime);
        if (place == lastPlace || place == firstPlace || Frame.RealTime < seen.time + TimeToSettle) return;
        (lastPlace, firstPlace) = (place, null);
        place?.Remember();
    }

    public void Dispose()
    {
        upscaledCanvas.Dispose();
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>
    /// The window's current place. For a maximised window this is the last saved place, to which the window returns when it is restored; null if no
    /// place was saved.
    /// </summary>
    private WindowPlace? FindPlace(bool isMaximised)
    {
        if (isMaximised) return lastPlace is { } last ? last with { isMaximised = true } : null;
        int left, top, width, height, title;
        SDL_GetWindowPosition(window, &left, &top);
        SDL_GetWindowSize(window, &width, &height);
        if (!SDL_GetWindowBordersSize(window, &title, null, null, null)) title = 0;
        return new(SKRectI.Create(left, top, width, height), title, isMaximised: false);
    }

    /// <inheritdoc cref="TextInput.SetArea"/>
    public void SetTextInputArea(Rect? pixels) => textInput.SetArea(pixels, pixelDensity);

    /// <summary>Applies the window size chosen in the settings. The player can still resize the window afterwards.</summary>
    private void Resize(int displayWidth, int displayHeight)
    {
        resolution = Screen.resolution;
        var (width, height) = Fit(SDL_GetDisplayForWindow(window), displayWidth * resolution, displayHeight * resolution);
        SDL_RestoreWindow(window);
        SDL_SetWindowSize(window, width, height);
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        SDL_SyncWindow(window);
        ShowTitle();
    }

    /// <summary>Fits the window and its title bar into the display, so that the player can always reach the title bar.</summary>
    private void ShowTitle()
    {
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0 || FindPlace(isMaximised: false) is not { } place) return;
        var area = place.FitInto(ListDisplays()).area;
        if (area == place.area) return;
        SDL_SetWindowSize(window, area.Width, area.Height);
        SDL_SetWindowPosition(window, area.Left, area.Top);
    }

    /// <summary>The usable area of each display, the primary one first.</summary>
    private static List<SKRectI> ListDisplays()
    {
        var count = 0;
        var all = SDL_GetDisplays(&count);
        var rooms = new List<SKRectI>();
        for (var i = 0; i < count; i++)
        {
            SDL_Rect room;
            if (SDL_GetDisplayUsableBounds(all[i], &room)) rooms.Add(SKRectI.Create(room.x, room.y, room.w, room.h));
        }
        SDL_free(all);
        return rooms;
    }

    /// <summary>Limits the size to the display's usable area.</summary>
    private static (int width, int height) Fit(SDL_DisplayID display, float width, float height)
    {
        SDL_Rect room;
        return SDL_GetDisplayUsableBounds(display, &room)
            ? ((int)MathF.Min(width, room.w), (int)MathF.Min(height, room.h))
            : ((int)width, (int)height);
    }
}
