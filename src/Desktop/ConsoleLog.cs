using KX.Engine;

namespace Desktop;

/// <summary>Writes the log to the console: warnings and errors to the error output, the rest to the standard one.</summary>
internal static class ConsoleLog
{
    public static void Connect() => Log.Written += Write;

    private static void Write(LogLevel level, string text, Exception? error)
    {
        var output = level >= LogLevel.Warning ? Console.Error : Console.Out;
        try
        {
            output.WriteLine(LogLine.Format(level, text, error));
        }
        catch (IOException) { } // it may lead to a file on a full disk
    }
}
