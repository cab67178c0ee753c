namespace KX.Engine;

/// <summary>What the system tells the program. Whoever owns the window passes it on here, on the main thread.</summary>
public static class Application
{
    /// <summary>True when the player turns to the game, false when to something else.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>True when the game vanishes from the screen, false when it is back.</summary>
    public static event Action<bool>? Paused;

    public static event Action? LowMemory;

    public static void ChangeFocus(bool hasFocus) => FocusChanged?.Invoke(hasFocus);

    public static void Pause(bool isPaused) => Paused?.Invoke(isPaused);

    public static void WarnOfLowMemory() => LowMemory?.Invoke();
}
