using System.Globalization;
using System.Text.RegularExpressions;

namespace KX.Engine;

/// <summary>Formats a log entry: one line with its time, followed by the exception, indented.</summary>
public static partial class LogLine
{
    public static string Format(LogLevel level, string text, Exception? error)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow.ToLocalTime():HH:mm:ss.fff} {level,-7} {OnOneLine(text)}");
        return HideSecrets(error == null ? line : $"{line}\n{error}".ReplaceLineEndings("\n    "));
    }

    /// <summary>Writes a line to the console. Errors are ignored, since the console can be closed, or redirected to a file on a full disk.</summary>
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

    /// <summary>Masks the value after the name of a secret in URLs, headers and JSON.</summary>
    private static string HideSecrets(string line) => Secrets().Replace(line, "$1***");

    [GeneratedRegex("""((?:password|secret|token|authorization|(?:access|api|dev|private)[-_ ]?(?:key|id))["']?\s*[:=]\s*["']?(?:bearer\s+|basic\s+)?)[^\s"'&,;)}]+""",
        RegexOptions.IgnoreCase)]
    private static partial Regex Secrets();
}
