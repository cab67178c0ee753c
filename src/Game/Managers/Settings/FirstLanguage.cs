using KX.Engine;
using Stage.Texts;

namespace VL2.Managers;

/// <summary>Lets the game speak the player's language from its first word on.</summary>
public static class FirstLanguage
{
    /// <summary>Reads the texts, and takes the language chosen at earlier starts or else the best of those that the system prefers.</summary>
    public static void Load(Settings? settings, IEnumerable<string> preferred)
    {
        Localization.Load(ContentFolder.Of("texts"));
        var chosen = preferred.Prepend(settings?.language).FirstOrDefault(Localization.languages.Contains);
        if (chosen != null) Localization.SetLanguage(chosen);
    }
}
