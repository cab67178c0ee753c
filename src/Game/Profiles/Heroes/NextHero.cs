using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>The hero who joins the player next.</summary>
/// <param name="level">The player's level at which the hero comes.</param>
/// <param name="levelBefore">The level at which somebody has come last: from there on the player is on the way.</param>
public sealed record NextHero(HeroInfo hero, int level, int levelBefore)
{
    /// <summary>The next hero; null when all are there, or as long as no server has told when they come.</summary>
    public static NextHero? Find()
    {
        var profile = SocialUtils.player;
        var joining = ServerTables.instance.heroes.data.heroes ?? [];
        var next = joining.Where(hero => hero.unlockLevel > profile.level && profile.GetHeroItem(hero.clientId) is not { level: > 0 })
            .MinBy(hero => hero.unlockLevel);
        if (next == null || HeroesManager.GetInfo(next.clientId) is not { } info) return null;
        return new(info, next.unlockLevel, joining.Select(hero => hero.unlockLevel).Where(level => level < next.unlockLevel).DefaultIfEmpty(1).Max());
    }

    /// <summary>The player's level at which a hero joins who isn't there yet; 0 if nobody knows.</summary>
    public static int GetLevel(HeroInfo hero) => HeroesManager.GetItem(hero.clientId).unlockLevel;

    /// <summary>Names a hero, and says when they come if they are still to join.</summary>
    public static string Describe(HeroInfo hero) => !HeroesManager.HasJoined(hero) && GetLevel(hero) is > 0 and var level
        ? Localization.Get("MainMenu|JoinsAt", hero.GetTitle(), level) : Localization.Get(hero.GetTitle());

    /// <summary>Tells when a hero comes who isn't there yet.</summary>
    public static void Explain(HeroInfo hero, WindowObject source)
    {
        if (GetLevel(hero) is > 0 and var level) Tips.Explain(source, "MainMenu|JoinsAt", hero.GetTitle(), level);
        else if (HeroesManager.FindChallenge(hero.clientId) != null) Tips.Explain(source, "Hero|WinInEvent");
        else OfflineNotices.ShowNoInternet(); // no server has told yet
    }

    /// <summary>How far this experience leads on the way to a hero, or to the next level if nobody is still to come, from 0 to 1.</summary>
    public static float GetProgress(NextHero? next, int experience)
    {
        _ = Levels.GetLevelFromExperience(experience, out var done, out var needed);
        if (next != null)
            (done, needed) = (experience - Levels.experiences[next.levelBefore - 1],
                Levels.experiences[next.level - 1] - Levels.experiences[next.levelBefore - 1]);
        return float.Min(1, done / (float)needed);
    }
}
