namespace KX.Engine;

/// <summary>Between the game and whoever owns its window, who tells here what the system says, on the main thread.</summary>
public static class Application
{
    /// <summary>Whether things are allowed that only developers may do. Whoever starts the program asks for them.</summary>
    public static bool isDeveloper { get; set; }

    /// <summary>Pictures per second at most; 0 for as many as the display shows.</summary>
    public static int targetFrameRate { get; set; }

    /// <summary>Whether frames come seldom on purpose: nothing moves, or nobody sees it. They say nothing about the machine then.</summary>
    public static bool isResting { get; set; }

    /// <summary>Whether the player looks at the game and not at something else.</summary>
    public static bool isFocused { get; private set; } = true;

    /// <summary>True when the player turns to the game, false when to something else.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>True when the game vanishes from the screen, false when it is back.</summary>
    public static event Action<bool>? Paused;

    public static event Action? LowMemory;

    /// <summary>Something is ready for the next frame. Comes from any thread.</summary>
    public static event Action? Woken;

    /// <summary>The player wants to leave the program.</summary>
    public static event Action? Quitting;

    /// <summary>The player wants to see a page of the web.</summary>
    public static event Action<Uri>? PageWanted;

    /// <summary>Somebody waits here for a player who looks at something else.</summary>
    public static event Action? PlayerCalled;

    /// <summary>The player has dropped a file onto the window: its path.</summary>
    public static event Action<string>? FileDropped;

    /// <summary>Raised when the player closes the window. Whoever knows what is lost by that answers true, and asks them first.</summary>
    public static event Func<bool>? Closing;

    public static void ChangeFocus(bool hasFocus)
    {
        isFocused = hasFocus;
        FocusChanged?.Invoke(hasFocus);
    }

    /// <summary>Lets the next frame come soon, even while nothing moves.</summary>
    public static void Wake() => Woken?.Invoke();

    /// <summary>Lets the system tell a player who looks at something else that somebody waits for them here.</summary>
    public static void CallPlayer()
    {
        if (!isFocused) PlayerCalled?.Invoke();
    }

    /// <summary>Opens it outside of the game.</summary>
    public static void ShowPage(Uri page) => PageWanted?.Invoke(page);

    /// <summary>Ends the program after this frame, in good order.</summary>
    public static void Quit() => Quitting?.Invoke();

    /// <summary>Ends the program, unless somebody wants to ask the player first.</summary>
    public static void Close()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Closing))
            if (listener()) return;
        Quit();
    }

    public static void DropFile(string path) => FileDropped?.Invoke(path);

    public static void Pause(bool isPaused) => Paused?.Invoke(isPaused);

    public static void WarnOfLowMemory() => LowMemory?.Invoke();
}
