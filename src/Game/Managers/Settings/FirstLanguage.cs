using KX.Engine;
using Stage.Texts;

namespace VL2.Managers;

/// <summary>Sets the player's language before the first text is shown.</summary>
public static class FirstLanguage
{
    /// <summary>
    /// Loads the texts, and sets the language: the one in the settings or, if there is none, the first preferred one that the game has.
    /// </summary>
    public static void Load(Settings? settings, IEnumerable<string> preferred)
    {
        Localization.Load(ContentFolder.Of("texts"));
        var chosen = preferred.Prepend(settings?.language).FirstOrDefault(Localization.languages.Contains);
        if (chosen != null) Localization.SetLanguage(chosen);
    }
}
