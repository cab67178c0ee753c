using System.Text.RegularExpressions;

namespace Server.Endpoints;

/// <summary>
/// The letters allowed in names. Each word must use a single alphabet, since the Russian "о" looks like the Latin "o". Letters that can be written in
/// two ways aren't allowed, such as full-width letters and separate accents.
/// </summary>
internal static partial class NameAlphabets
{
    /// <summary>
    /// Letters of Indian scripts with a dot below. Names can't contain them, since the dot can also be written as a separate character.
    /// </summary>
    private const string LettersWithDots = @"\u0929\u0931\u0934\u0958-\u095F\u09DC-\u09DF\u0A33\u0A36\u0A59-\u0A5B\u0A5E\u0B5C\u0B5D";

    private static readonly string[] others =
        ["Devanagari", "Bengali", "Gurmukhi", "Gujarati", "Oriya", "Tamil", "Telugu", "Kannada", "Malayalam", "Sinhala", "Thai", "Lao", "Myanmar",
            "Ethiopic"];

    private static readonly Regex[] all =
    [
        // Latin
        Create(@"\p{IsBasicLatin}\p{IsLatin-1Supplement}\p{IsLatinExtended-A}\p{IsLatinExtendedAdditional}ƏəƠơƯưȘ-ț-[ªºĲĳĿŀŉſẚẛ]"),
        Create("Ά-ώ"), // Greek
        Create("Ѐ-ҁҊ-ԯ"), // Cyrillic
        Create("Ա-Ֆա-ֆ"), // Armenian
        Create("ა-ჺ"), // Georgian
        Create("א-ת"), // Hebrew
        Create("ء-غف-يٮ-ٴٹ-ۓە٠-٩۰-۹"), // Arabic

        // the scripts of East Asia, which are mixed with each other, and with Latin
        Create(@"A-Za-z々\p{IsHiragana}\p{IsKatakana}\p{IsBopomofo}\p{IsCJKUnifiedIdeographsExtensionA}\p{IsCJKUnifiedIdeographs}\p{IsHangulSyllables}"
            + @"\uD840-\uD87D\uDC00-\uDFFF-[\u3099\u309A\u309F\u30FF]"),
        .. others.Select(name => Create($@"\p{{Is{name}}}-[{LettersWithDots}]")),
    ];

    /// <summary>Whether each word of a name uses a single alphabet. Other characters, such as spaces, only separate words.</summary>
    public static bool AreUnmixed(string name) => Word().Matches(name).All(word => Array.Exists(all, alphabet => alphabet.IsMatch(word.Value)));

    // Latin contains the digits, too. The group is atomic, or each digit before a foreign letter would double the time.
    private static Regex Create(string letters) => new($@"^(?>[0-9]|[{letters}])+$");

    [GeneratedRegex(@"[\p{L}\p{M}\p{Nd}\p{Cs}]+")]
    private static partial Regex Word();
}
