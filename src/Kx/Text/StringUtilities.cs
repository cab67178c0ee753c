using System.Text.RegularExpressions;

namespace KX;

/// <summary>Upper and lower case for texts made from names.</summary>
public static partial class StringUtilities
{
    private const string WordSeparators = " .,!@#$%^&*({[/\\";

    public static string UppercaseFirst(string? s) => string.IsNullOrEmpty(s) ? "" : char.ToUpper(s[0]) + s[1..];

    /// <summary>"hello world-wide (test)" becomes "Hello World-wide (Test)".</summary>
    public static string UppercaseWords(string value) => string.Create(value.Length, value, (result, source) =>
    {
        for (var i = 0; i < source.Length; i++)
            result[i] = i == 0 || WordSeparators.Contains(source[i - 1]) ? char.ToUpper(source[i]) : source[i];
    });

    /// <summary>"HelloWorld" becomes "Hello world".</summary>
    public static string ToSentenceCase(string? str) => WordStart().Replace(str ?? "", NextWord);

    /// <summary>"ShopOfferPopup" becomes "Shop/Offer popup": the first word is the group.</summary>
    public static string ToPopupSentenceCase(string? str)
    {
        var isFirst = true;
        return WordStart().Replace(str ?? "", match =>
        {
            if (!isFirst) return NextWord(match);
            isFirst = false;
            return $"{match.Value[0]}/{match.Value[1]}";
        });
    }

    private static string NextWord(Match match) => $"{match.Value[0]} {char.ToLower(match.Value[1])}";

    [GeneratedRegex("[a-z][A-Z]")]
    private static partial Regex WordStart();
}
