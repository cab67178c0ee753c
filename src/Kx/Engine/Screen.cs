namespace KX.Engine;

/// <summary>
/// How the game wants to be shown. The player's settings write here, and whoever owns the window follows; the display
/// itself is described the other way round.
/// </summary>
public static class Screen
{
    private static bool fullScreen;

    /// <summary>The size of the display that the window is on, in pixels.</summary>
    public static Vector2Int displaySize { get; set; } = new(1920, 1080);

    /// <summary>Pictures per second that the display can show.</summary>
    public static int refreshRate { get; set; } = 60;

    /// <summary>Points of the display per inch, as its owner has set it up.</summary>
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

    /// <summary>Waits for the display before each picture, so that none is torn.</summary>
    public static bool verticalSync { get; set; } = true;

    /// <summary>The display doesn't go dark while nobody touches anything.</summary>
    public static bool neverSleeps { get; set; }

    /// <summary>
    /// The share of the display's width and height that the player wants. A window gets that size; on the full screen so many
    /// pixels are drawn, and enlarged.
    /// </summary>
    public static float resolution { get; set; } = 1;

    /// <summary>The share of these pixels that is truly drawn: less is coarser and faster.</summary>
    public static float detail { get; set; } = 1;

    /// <summary>The share of what only decorates the picture, such as flakes and drops: less is thinner and faster.</summary>
    public static float richness { get; set; } = 1;

    /// <summary>Above 1 everything of the interface is larger, and less of it has room.</summary>
    public static float interfaceScale { get; set; } = 1;

    /// <summary>Raised when the settings or the player's key have changed whether the game fills the screen.</summary>
    public static event Action<bool>? FullScreenChanged;
}
