namespace Stage.Input;

/// <summary>The clipboard. Without a window system it works only within the program.</summary>
public static class Clipboard
{
    private static string own = "";
    private static Func<string>? read;
    private static Action<string>? write;

    public static string text
    {
        get => read?.Invoke() ?? own;
        set
        {
            own = value;
            write?.Invoke(value);
        }
    }

    /// <summary>Connects this class to the system's clipboard.</summary>
    public static void Connect(Func<string> read, Action<string> write) => (Clipboard.read, Clipboard.write) = (read, write);
}
