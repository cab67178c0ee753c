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
            var sign = IsBlank(found) ? new Rune(' ') : found;
            if (!IsVisible(sign)) continue;
            marks = IsMark(sign) ? marks + 1 : 0;
            alike = sign == last ? alike + 1 : 1;
            last = sign;
            if (marks > MaxMarks || alike > (sign.Value == ' ' ? 1 : MaxRepeats) && !Rune.IsDigit(sign)) continue;
            if (line.Length + sign.Utf16SequenceLength > ChatMsg.LongestText) break;
            line.Append(sign);
        }
        return line.ToString().Trim();
    }

    private static bool IsBlank(Rune sign) => Rune.IsWhiteSpace(sign) || Rune.IsControl(sign);

    private static bool IsVisible(Rune sign)
        => Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned)
        && sign != Rune.ReplacementChar;

    private static bool IsMark(Rune sign)
        => Rune.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;
}
