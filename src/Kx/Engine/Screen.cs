namespace KX.Engine;

/// <summary>The display settings, which the window follows, and the properties of the display, which the window updates.</summary>
public static class Screen
{
    private static bool fullScreen;

    /// <summary>The size of the display that the window is on, in pixels.</summary>
    public static Vector2Int displaySize { get; set; } = new(1920, 1080);

    /// <summary>The refresh rate of the display in Hz.</summary>
    public static int refreshRate { get; set; } = 60;

    /// <summary>Pixels per inch, as configured in the system.</summary>
    public static float dpi { get; set; } = 96;

    public static bool isFullScreen
    {
        get => fullScreen;
        set
        {
            if (fullScreen == value) return;
            fullScreen = value;
            FullScreenChanged?.Invoke(value);
        }
    }

    /// <summary>Waits for the display before each frame, to avoid tearing.</summary>
    public static bool verticalSync { get; set; } = true;

    /// <summary>Keeps the display on while there is no input. Has to be set again in each frame.</summary>
    public static bool neverSleeps { get; set; }

    /// <summary>
    /// The game's resolution, as a share of the display's width and height. In full screen, the game is rendered at this resolution. Otherwise a
    /// change of the share resizes the window.
    /// </summary>
    public static float resolution { get; set; } = 1;

    /// <summary>
    /// A factor for the width and height at which the game is rendered. Below 1, the picture is coarser and takes less time to render.
    /// </summary>
    public static float detail { get; set; } = 1;

    /// <summary>The share of decorative particles, such as snowflakes, that is shown. Fewer particles take less time to render.</summary>
    public static float particleDensity { get; set; } = 1;

    /// <summary>The scale of the interface. Above 1 everything is larger, and less of it fits.</summary>
    public static float interfaceScale { get; set; } = 1;

    /// <summary>Raised when full screen is switched on or off.</summary>
    public static event Action<bool>? FullScreenChanged;
}
