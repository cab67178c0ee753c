using System.Globalization;
using System.Text;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Removes invisible characters from chat lines, and limits repetitions and combining marks.</summary>
internal static class ChatSanitizer
{
    /// <summary>How many combining marks one letter can have. Burmese words need as many.</summary>
    private const int MaxMarks = 5;

    /// <summary>How many equal characters in a row are kept. Spaces are limited to one, and digits not at all.</summary>
    private const int MaxRepeats = 5;

    public static string Clean(string text)
    {
        var line = new StringBuilder();
        var (last, alike, marks) = (default(Rune), 0, 0);
        foreach (var found in text.EnumerateRunes())
        {
            var rune = IsBlank(found) ? new Rune(' ') : found;
            if (!IsVisible(rune)) continue;
            marks = IsMark(rune) ? marks + 1 : 0;
            alike = rune == last ? alike + 1 : 1;
            last = rune;
            if (marks > MaxMarks || alike > (rune.Value == ' ' ? 1 : MaxRepeats) && !Rune.IsDigit(rune)) continue;
            if (line.Length + rune.Utf16SequenceLength > ChatMsg.LongestText) break;
            line.Append(rune);
        }
        return line.ToString().Trim();
    }

    private static bool IsBlank(Rune rune) => Rune.IsWhiteSpace(rune) || Rune.IsControl(rune);

    private static bool IsVisible(Rune rune)
        => Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned)
        && rune != Rune.ReplacementChar;

    private static bool IsMark(Rune rune)
        => Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;
}
