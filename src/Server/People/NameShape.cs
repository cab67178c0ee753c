using System.Text;

namespace Server.People;

/// <summary>
/// How a name looks: letters that people take for each other are one. Each word keeps to one alphabet, but a whole word can be written in another.
/// So "Max", "Мах" with Russian letters and "MAX" have the same shape, and so have "Paul" and "PauI" with a large i.
/// </summary>
internal static class NameShape
{
    /// <summary>Small letters and signs, and those that stand for them: they look the same, at least when both are large.</summary>
    private static readonly (string letters, string alike)[] table =
    [
        ("01ı’", "oli'"),
        ("ạḅḍẹḥịḳḷṃṇọṛṣṭụṿẉỵẓ", "abdehiklmnorstuvwyz"), // nobody sees the dots
        ("авекмнорстухіјѕһԁԛԝүӏзё", "abekmhopctyxijshdqwyl3ë"), // Russian and its neighbours
        ("αβεζηικμνορτυχ", "abezhikmnoptyx"), // Greek
        ("հոսօցյզտլ", "hnuogjqsl"), // Armenian
        ("ロエニハタトカヘベペー", "口工二八夕卜力へべぺ一"), // Japanese and Chinese
        ("丨ㄨ乂メ丫ㄚ丅ㄒ", "lxxxyytt"), // the same beside our letters
    ];

    private static readonly Dictionary<char, char> likenesses
        = table.SelectMany(line => line.letters.Zip(line.alike)).ToDictionary(pair => pair.First, pair => pair.Second);

    public static string Of(string name)
    {
        var shape = new StringBuilder();
        foreach (var letter in name)
            if (IsLargeI(letter)) shape.Append('l');
            else if (letter != '.') shape.Append(likenesses.GetValueOrDefault(char.ToLowerInvariant(letter), char.ToLowerInvariant(letter)));
        return shape.Replace("rn", "m").Replace("vv", "w").ToString(); // side by side
    }

    /// <summary>Whether a letter is our large i, or the Turkish, Greek, Ukrainian or Caucasian one. The small ones look different.</summary>
    private static bool IsLargeI(char letter) => letter is 'I' or '\u0130' or '\u0399' or '\u0406' or '\u04C0';
}
