using System.Globalization;
using Stage.Input;

namespace VL2.Online;

/// <summary>Links by which players show each other something of the game.</summary>
public static class DeepLinkManager
{
    private const string REPLAY_PREFIX = "zv://replay?";

    /// <summary>Whoever gets the link finds the match with it.</summary>
    public static void CopyMatchId(long matchId) => Clipboard.text = string.Create(CultureInfo.InvariantCulture, $"{REPLAY_PREFIX}{matchId}");

    /// <summary>The number of a match in a text that somebody has written or pasted; digits that are no such number stay as they are.</summary>
    public static string ParseMatchId(string text)
    {
        var digits = string.Concat(text.Where(char.IsAsciiDigit));
        return long.TryParse(digits, CultureInfo.InvariantCulture, out var matchId) ? matchId.ToString(CultureInfo.InvariantCulture) : digits;
    }
}
