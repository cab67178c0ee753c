using KX.Engine;
using Stage.Texts;

namespace VL2.Accounts;

/// <summary>A friendly name for who hasn't chosen one yet, in their language. Every adjective goes with every noun.</summary>
internal static class FirstName
{
    public static string Make() => $"{Choose("Name|Adjectives")} {Choose("Name|Nouns")}";

    private static string Choose(string key)
    {
        var words = Localization.Get(key).Split(' ');
        return words[GlobalRandom.Range(0, words.Length)];
    }
}
