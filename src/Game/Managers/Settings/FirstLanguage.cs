using KX.Engine;
using Stage.Texts;

namespace VL2.Managers;

/// <summary>Sets the player's language before the first text is shown.</summary>
public static class FirstLanguage
{
    /// <summary>
    /// Reads the texts, and sets the language that the player has chosen earlier. Without a choice, it is the first of the system's preferred
    /// languages that the game has.
    /// </summary>
    public static void Load(Settings? settings, IEnumerable<string> preferred)
    {
        Localization.Load(ContentFolder.Of("texts"));
        var chosen = preferred.Prepend(settings?.language).FirstOrDefault(Localization.languages.Contains);
        if (chosen != null) Localization.SetLanguage(chosen);
    }
}
