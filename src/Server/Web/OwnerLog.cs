using System.Globalization;
using KX.Engine;
using Server.Store;

namespace Server.Web;

/// <summary>The log for the owner of the server: each entry has a date and a time.</summary>
internal static class OwnerLog
{
    /// <summary>
    /// Starts the log. Details of single matches are left out, since they only help to find a fault there, and would fill the disk.
    /// </summary>
    public static void Begin()
    {
        Log.lowest = LogLevel.Info;
        Log.Written += (level, text, error) => LogLine.Write(Console.Error, Format(level, text, error));
    }

    /// <summary>Prints what the program is doing, to the standard output. The log itself goes to the error output.</summary>
    public static void Tell(string text) => LogLine.Write(Console.Out, Format(LogLevel.Info, text, error: null));

    /// <summary>
    /// Formats a line of the log. For a full disk or an unavailable database, a sentence is enough. Any other error is followed by its stack trace.
    /// </summary>
    internal static string Format(LogLevel level, string text, Exception? error)
    {
        var line = error != null && Background.IsForNow(error)
            ? LogLine.Format(level, $"{text}: {SqliteFile.Explain(error)}", error: null)
            : LogLine.Format(level, text, error);
        return $"{DateTime.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)} {line}";
    }
}
