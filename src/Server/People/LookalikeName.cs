using System.Text;

namespace Server.People;

/// <summary>
/// The shape of a name, in which letters that look alike are the same. So "Max", "MAX" and "Мах" with Russian letters have the same shape, and so
/// have "Paul" and "PauI" with a capital i.
/// </summary>
internal static class LookalikeName
{
    /// <summary>
    /// Each character in <c>letters</c> is replaced by the one at the same position in <c>alike</c>. The two look the same as small letters or as
    /// capitals.
    /// </summary>
    private static readonly (string letters, string alike)[] table =
    [
        ("01ı’", "oli'"),
        ("ạḅḍẹḥịḳḷṃṇọṛṣṭụṿẉỵẓ", "abdehiklmnorstuvwyz"), // the dots are easy to overlook
        ("авекмнорстухіјѕһԁԛԝүӏзё", "abekmhopctyxijshdqwyl3ë"), // Cyrillic
        ("αβεζηικμνορτυχ", "abezhikmnoptyx"), // Greek
        ("հոսօցյզտլ", "hnuogjqsl"), // Armenian
        ("ロエニハタトカヘベペー", "口工二八夕卜力へべぺ一"), // Japanese and Chinese
        ("丨ㄨ乂メ丫ㄚ丅ㄒ", "lxxxyytt"), // signs that look like Latin letters
    ];

    private static readonly Dictionary<char, char> likenesses
        = table.SelectMany(line => line.letters.Zip(line.alike)).ToDictionary(pair => pair.First, pair => pair.Second);

    public static string Of(string name)
    {
        var shape = new StringBuilder();
        foreach (var letter in name)
            if (IsLargeI(letter)) shape.Append('l');
            else if (letter != '.') shape.Append(likenesses.GetValueOrDefault(char.ToLowerInvariant(letter), char.ToLowerInvariant(letter)));
        return shape.Replace("rn", "m").Replace("vv", "w").ToString(); // pairs that look like one letter
    }

    /// <summary>
    /// Whether a letter is a capital I, which can be taken for a small L: the Latin one, or the Turkish, Greek, Ukrainian or Caucasian one.
    /// </summary>
    private static bool IsLargeI(char letter) => letter is 'I' or '\u0130' or '\u0399' or '\u0406' or '\u04C0';
}
