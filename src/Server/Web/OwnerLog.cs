using System.Globalization;
using KX.Engine;
using Server.Store;

namespace Server.Web;

/// <summary>The log for the owner of the server: each entry has a date and a time.</summary>
internal static class OwnerLog
{
    /// <summary>Starts the log. Debug messages are left out, since they would fill the disk over time.</summary>
    public static void Begin()
    {
        Log.lowest = LogLevel.Info;
        Log.Written += (level, text, error) => LogLine.Write(Console.Error, Format(level, text, error));
    }

    /// <summary>Prints what the program is doing, to the standard output. The log itself goes to the error output.</summary>
    public static void Print(string text) => LogLine.Write(Console.Out, Format(LogLevel.Info, text, error: null));

    /// <summary>Formats an entry of the log. An error that can pass by itself, such as a full disk, is logged without its stack trace.</summary>
    internal static string Format(LogLevel level, string text, Exception? error)
    {
        var line = error != null && Background.IsTransient(error)
            ? LogLine.Format(level, $"{text}: {SqliteFile.Explain(error)}", error: null)
            : LogLine.Format(level, text, error);
        return $"{DateTime.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)} {line}";
    }
}
