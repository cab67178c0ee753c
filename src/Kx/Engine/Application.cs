namespace KX.Engine;

/// <summary>Connects the game with the program that owns its window. The program reports system events here, on the main thread.</summary>
public static class Application
{
    /// <summary>Whether developer features are enabled. The command line option <c>--developer</c> enables them.</summary>
    public static bool isDeveloper { get; set; }

    /// <summary>The maximum frame rate; 0 for the refresh rate of the display.</summary>
    public static int targetFrameRate { get; set; }

    /// <summary>
    /// Whether the frame rate is low on purpose, because hardly anything moves or the game isn't visible. Frame times then say nothing about the
    /// speed of the machine.
    /// </summary>
    public static bool isThrottled { get; set; }

    /// <summary>Whether the window has the focus.</summary>
    public static bool isFocused { get; private set; } = true;

    /// <summary>True when the window gets the focus, false when it loses it.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>True when the game is minimised, false when it is restored.</summary>
    public static event Action<bool>? Paused;

    public static event Action? LowMemory;

    /// <summary>The next frame is needed soon. This can be raised on any thread.</summary>
    public static event Action? FrameRequested;

    /// <summary>Raised by <see cref="Quit"/>. The program ends after this frame.</summary>
    public static event Action? Quitting;

    /// <summary>The player opens a web page, or a mailto link.</summary>
    public static event Action<Uri>? UrlRequested;

    /// <summary>Something in the game needs the player, but the window doesn't have the focus.</summary>
    public static event Action? AttentionRequested;

    /// <summary>The player has dropped a file onto the window: its path.</summary>
    public static event Action<string>? FileDropped;

    /// <summary>
    /// Raised when the player wants to close the window. A listener that asks the player first returns true, which keeps the window open.
    /// </summary>
    public static event Func<bool>? Closing;

    public static void ChangeFocus(bool hasFocus)
    {
        isFocused = hasFocus;
        FocusChanged?.Invoke(hasFocus);
    }

    /// <summary>Requests a frame soon, even while nothing moves.</summary>
    public static void RequestFrame() => FrameRequested?.Invoke();

    /// <summary>Asks the system to draw the player's attention to the game, unless the window has the focus.</summary>
    public static void RequestAttention()
    {
        if (!isFocused) AttentionRequested?.Invoke();
    }

    /// <summary>Opens a web page, or a mailto link, outside of the game.</summary>
    public static void OpenUrl(Uri page) => UrlRequested?.Invoke(page);

    /// <summary>Ends the program after this frame, with a regular shutdown.</summary>
    public static void Quit() => Quitting?.Invoke();

    /// <summary>Ends the program, unless a listener of <see cref="Closing"/> keeps it open to ask the player first.</summary>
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
