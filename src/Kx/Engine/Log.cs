namespace KX.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>The one way to write a log line. The program decides where the lines go.</summary>
public static class Log
{
    /// <summary>Hears every line: its level, its text and the error behind it, if any. May be called from any thread.</summary>
    public static event Action<LogLevel, string, Exception?>? Written;

    public static void Debug(string text) => Written?.Invoke(LogLevel.Debug, text, null);
    public static void Info(string text) => Written?.Invoke(LogLevel.Info, text, null);
    public static void Warning(string text) => Written?.Invoke(LogLevel.Warning, text, null);
    public static void Error(string text, Exception? error = null) => Written?.Invoke(LogLevel.Error, text, error);
}
