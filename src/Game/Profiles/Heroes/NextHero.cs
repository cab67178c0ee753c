using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>The hero who joins the player next.</summary>
/// <param name="level">The player's level at which the hero comes.</param>
/// <param name="levelBefore">The last level at which a hero joined. The progress to the next hero starts there.</param>
public sealed record NextHero(HeroInfo hero, int level, int levelBefore)
{
    /// <summary>Says at which level of the player a hero joins, or to beginners, who don't know their level yet, only that the hero joins.</summary>
    private static LocalizationKey joinsAt => SocialUtils.player.knowsLevel ? "MainMenu|JoinsAt" : "MainMenu|JoinsLater";

    /// <summary>Returns the next hero; null if no other hero will join, or if the server hasn't sent the levels yet.</summary>
    public static NextHero? Find()
    {
        var profile = SocialUtils.player;
        var joining = ServerTables.instance.heroes.data.heroes ?? [];
        var next = joining.Where(hero => hero.unlockLevel > profile.level && profile.GetHeroItem(hero.clientId) is not { level: > 0 })
            .MinBy(hero => hero.unlockLevel);
        if (next == null || HeroesManager.GetInfo(next.clientId) is not { } info) return null;
        return new(info, next.unlockLevel, joining.Select(hero => hero.unlockLevel).Where(level => level <= profile.level).Append(1).Max());
    }

    /// <summary>
    /// Returns the player's level at which a hero joins; 0 for heroes who can only be won in events, and before the server has sent the level.
    /// </summary>
    public static int GetLevel(HeroInfo hero) => HeroesManager.GetItem(hero.clientId).unlockLevel;

    /// <summary>Returns the hero's name. If the hero will join at a later level of the player, the text also says so.</summary>
    public static string Describe(HeroInfo hero) => !HeroesManager.HasJoined(hero) && GetLevel(hero) is > 0 and var level
        ? Localization.Get(joinsAt, hero.GetTitle(), level) : Localization.Get(hero.GetTitle());

    /// <summary>Shows how to unlock a hero who hasn't joined yet.</summary>
    public static void Explain(HeroInfo hero, WindowObject source)
    {
        if (SocialUtils.player.heroEvent.CountPointsTo(hero.clientId) is { } missing) Tips.Explain(source, new EventTipComponent(hero, missing));
        else if (GetLevel(hero) is > 0 and var level) Tips.Explain(source, joinsAt, hero.GetTitle(), level);
        else if (HeroesManager.FindChallenge(hero.clientId) != null) Tips.Explain(source, "Hero|WinInEvent");
        else OfflineNotices.ShowNoInternet(); // the server hasn't sent the levels yet
    }

    /// <summary>
    /// Returns the progress to the next hero, where 1 is complete. Without a next hero, it is the progress to the player's next level.
    /// </summary>
    public static float GetProgress(NextHero? next, int experience)
    {
        _ = ExperienceLevels.GetLevelFromExperience(experience, out var done, out var needed);
        if (next != null)
            (done, needed) = (experience - ExperienceLevels.experiences[next.levelBefore - 1],
                ExperienceLevels.experiences[next.level - 1] - ExperienceLevels.experiences[next.levelBefore - 1]);
        return float.Min(1, done / (float)needed);
    }

    /// <summary>Says when a hero joins, and what it takes to win them in an event before.</summary>
    private sealed class EventTipComponent : WindowComponent
    {
        public EventTipComponent(HeroInfo hero, int missing)
        {
            layout = LineLayout.Column(Theme.smallGap);
            var level = GetLevel(hero);
            if (level > 0) Add(new TextComponent()).SetText(joinsAt, hero.GetTitle(), level);
            Add(new TextComponent { role = TextRole.Strong }).SetText(level > 0 ? "Hero|SoonerInEvent" : "Hero|WinInEvent");
            Add(new HeroEventComponent()).SetInfo(missing);
        }
    }
}
