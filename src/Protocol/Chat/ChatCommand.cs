using System.Globalization;

namespace VL2.ServerApi;

/// <summary>Chat lines that the game interprets: they show a button, or control a voice call.</summary>
public static class ChatCommand
{
    /// <summary>Commands followed by the number of a match, an article, a card or a map.</summary>
    public const string Replay = "/replay-", Library = "/lib-", Card = "/card-", Map = "/map-";

    /// <summary>Starts a voice call, accepts it, or declines or ends it.</summary>
    public const string VoiceStart = "/voice-start", VoiceAccept = "/voice-accept", VoiceStop = "/voice-stop";

    /// <summary>Whether the line is stored for later readers. They see that somebody has called, but not whether the call was accepted.</summary>
    public static bool IsKept(string text) => text is not (VoiceAccept or VoiceStop);

    /// <summary>Whether the line begins with a command for a match, an article, a card or a map. The rest of the line isn't checked.</summary>
    public static bool IsAttachment(string text)
        => Array.Exists([Replay, Library, Card, Map], command => text.StartsWith(command, StringComparison.Ordinal));

    /// <param name="moment">The moment of a match in ticks. It follows the number, as in "/replay-12-900".</param>
    public static string Show(string command, long number, long moment = 0)
        => string.Create(CultureInfo.InvariantCulture, $"{command}{number}") + (moment > 0 ? Show("-", moment) : "");

    /// <summary>The number behind a command; null if the text isn't that command.</summary>
    public static long? Read(string? text, string command)
        => text?.StartsWith(command, StringComparison.Ordinal) == true ? ReadNumber(text.AsSpan(command.Length)) : null;

    /// <summary>Returns the number of the match and the moment in a replay command; null for any other text.</summary>
    public static (long match, long moment)? ReadReplay(string text)
    {
        if (Read(text, Replay) is { } whole) return (whole, 0);
        var end = text.LastIndexOf('-');
        return end > 0 && Read(text[..end], Replay) is { } match && ReadNumber(text.AsSpan(end + 1)) is { } moment ? (match, moment) : null;
    }

    private static long? ReadNumber(ReadOnlySpan<char> text)
        => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
