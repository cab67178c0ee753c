using System.Globalization;
using KX.Engine;
using Server.Store;

namespace Server.Web;

/// <summary>What whoever runs a server reads of it: each event with its day and time.</summary>
internal static class OwnerLog
{
    /// <summary>Begins to write the log. Single matches tell much that helps only to find a fault of theirs, and would fill the disk.</summary>
    public static void Begin()
    {
        Log.lowest = LogLevel.Info;
        Log.Written += (level, text, error) => LogLine.Write(Console.Error, Format(level, text, error));
    }

    /// <summary>Writes what the program does, not what has happened to it.</summary>
    public static void Tell(string text) => LogLine.Write(Console.Out, Format(LogLevel.Info, text, error: null));

    /// <summary>
    /// A line of the log. A full disk, or a database that is away, says enough in a sentence. Any other error is followed by where it has happened.
    /// </summary>
    internal static string Format(LogLevel level, string text, Exception? error)
    {
        var line = error != null && Background.IsForNow(error)
            ? LogLine.Format(level, $"{text}: {SqliteFile.Explain(error)}", error: null)
            : LogLine.Format(level, text, error);
        return $"{DateTime.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)} {line}";
    }
}
