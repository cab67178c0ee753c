namespace KX.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>Writes log lines. The program decides where they go.</summary>
public static class Log
{
    /// <summary>Raised for each line that is written, with its level, its text and its exception, if any. Can be raised on any thread.</summary>
    public static event Action<LogLevel, string, Exception?>? Written;

    /// <summary>The lowest level that is written. Null turns the log off.</summary>
    public static LogLevel? lowest { get; set; } = LogLevel.Debug;

    public static void Debug(string text) => Write(LogLevel.Debug, text);
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text, Exception? error = null) => Write(LogLevel.Error, text, error);

    private static void Write(LogLevel level, string text, Exception? error = null)
    {
        if (level >= lowest) Written?.Invoke(level, text, error);
    }
}
