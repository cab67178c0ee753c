using System.Globalization;
using System.Text.RegularExpressions;

namespace KX.Engine;

/// <summary>How an event reads in the log: on one line with its time. What is known of its error follows, further in.</summary>
public static partial class LogLine
{
    public static string Format(LogLevel level, string text, Exception? error)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow.ToLocalTime():HH:mm:ss.fff} {level,-7} {OnOneLine(text)}");
        return HideSecrets(error == null ? line : $"{line}\n{error}".ReplaceLineEndings("\n    "));
    }

    /// <summary>
    /// Writes a line to the console. That can lead to a file on a full disk, or be closed, and the program goes on all the same.
    /// </summary>
    public static void Write(TextWriter console, string line)
    {
        try
        {
            console.WriteLine(line);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    private static string OnOneLine(string text)
        => string.Join(" | ", text.Split(['\r', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));

    /// <summary>What follows the name of a secret is left out, be it in an address, a header or a piece of JSON.</summary>
    private static string HideSecrets(string line) => Secrets().Replace(line, "$1***");

    [GeneratedRegex("""((?:password|secret|token|authorization|(?:access|api|dev|private)[-_ ]?(?:key|id))["']?\s*[:=]\s*["']?(?:bearer\s+|basic\s+)?)[^\s"'&,;)}]+""",
        RegexOptions.IgnoreCase)]
    private static partial Regex Secrets();
}
