using KX.Engine;

namespace Desktop;

/// <summary>Writes the log to the console: warnings and errors to stderr, everything else to stdout.</summary>
internal static class ConsoleLog
{
    public static void Connect() => Log.Written += Write;

    private static void Write(LogLevel level, string text, Exception? error)
        => LogLine.Write(level >= LogLevel.Warning ? Console.Error : Console.Out, LogLine.Format(level, text, error));
}
