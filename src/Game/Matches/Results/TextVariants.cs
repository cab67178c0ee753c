using KX;
using KX.Content;

namespace VL2.Matches;

/// <summary>
/// Lets texts with the same meaning take turns, so that none is repeated before all others were shown. The turns are stored on this machine.
/// </summary>
public sealed class TextVariants
{
    private readonly Dictionary<LocalizationKey[], LocalizationKey> chosen = [];

    /// <summary>Returns the next text. Further calls return the same one, for example when the language changes.</summary>
    public LocalizationKey Choose(LocalizationKey[] texts)
    {
        if (texts is [var only]) return only;
        if (chosen.TryGetValue(texts, out var text)) return text;
        var key = $"Turn.{texts[0]}";
        var turn = PlayerPrefs.GetInt(key, 0) % texts.Length;
        PlayerPrefs.SetInt(key, turn + 1);
        return chosen[texts] = texts[turn];
    }
}
