using System.Globalization;

namespace VL2.ServerApi;

/// <summary>Lines that games read: they show something to press, or lead calls.</summary>
public static class ChatCommand
{
    /// <summary>Commands with a number behind them: that of a match, an article, a card or a map.</summary>
    public const string Replay = "/replay-", Library = "/lib-", Card = "/card-", Map = "/map-";

    /// <summary>Somebody wants to talk, says yes to that, or doesn't want to or any more.</summary>
    public const string VoiceStart = "/voice-start", VoiceAccept = "/voice-accept", VoiceStop = "/voice-stop";

    /// <summary>Whether the line is still there for somebody who reads it later: who has called, but not how that went on.</summary>
    public static bool IsKept(string text) => text is not (VoiceAccept or VoiceStop);

    /// <summary>Whether the line is meant to show something of the game, also if there is no such thing.</summary>
    public static bool IsToShow(string text)
        => Array.Exists([Replay, Library, Card, Map], command => text.StartsWith(command, StringComparison.Ordinal));

    /// <param name="moment">Of a match, in ticks: it stands behind the number, as in "/replay-12-900".</param>
    public static string Show(string command, long number, long moment = 0)
        => string.Create(CultureInfo.InvariantCulture, $"{command}{number}") + (moment > 0 ? Show("-", moment) : "");

    /// <summary>The number behind a command; null if the text isn't that command.</summary>
    public static long? Read(string? text, string command)
        => text?.StartsWith(command, StringComparison.Ordinal) == true ? ReadNumber(text.AsSpan(command.Length)) : null;

    /// <summary>A match, and the moment at which it is to be seen; null if the text isn't that command.</summary>
    public static (long match, long moment)? ReadReplay(string text)
    {
        if (Read(text, Replay) is { } whole) return (whole, 0);
        var end = text.LastIndexOf('-');
        return end > 0 && Read(text[..end], Replay) is { } match && ReadNumber(text.AsSpan(end + 1)) is { } moment ? (match, moment) : null;
    }

    private static long? ReadNumber(ReadOnlySpan<char> text)
        => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
