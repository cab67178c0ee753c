namespace Stage.Input;

/// <summary>What was copied last. Without a window system it works within the program only.</summary>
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

    /// <summary>Connects it to that of the system.</summary>
    public static void Connect(Func<string> read, Action<string> write) => (Clipboard.read, Clipboard.write) = (read, write);
}
