/*
 * Builds a row with the hero's portrait and two lines of text for a hero who has risen to a higher
 * league. Find is the way to get one, as the constructor is private: it yields null if there was
 * no promotion or the hero's info isn't found.
 */
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Shows that a win streak has promoted the hero to the next league.</summary>
internal sealed class LeaguePromotionComponent : WindowComponent, ICountedUp
{
    private const float FaceSize = 56;

    private readonly PortraitComponent portrait = new();

    /// <summary>
    /// The league is the id of the one reached, because FindHigherLeague returns the league after
    /// the match.
    /// </summary>
    private LeaguePromotionComponent(HeroInfo hero, int league)
    {
        layout = LineLayout.Row(Theme.gap);
        Add(portrait.Size(FaceSize, FaceSize).Align(Align.Center)).SetHero(hero.GetLook());
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Stretch, Align.Center));
        texts.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }).SetText("Gain|LeagueRisen");
        texts.Add(new TextComponent { role = TextRole.Small, color = Theme.goodInk, maxLines = 1, bestFit = true })
            .SetText("HeroLeague|Next", ProfileHeroLeague.GetTitle(league));
        this.Align(Align.Center);
    }

    /// <returns>The component; null if the hero wasn't promoted.</returns>
    public static LeaguePromotionComponent? Find(BattleDropTO drop)
        => LeaderboardChange.FindHigherLeague(drop) is { } league && HeroesManager.GetInfo(drop.heroId) is { } hero ? new(hero, league) : null;

    /// <summary>
    /// The texts are final from the start, so this only adds the hop, and the sound if counting is
    /// on.
    /// </summary>
    public void CountUp(bool isCounting)
    {
        portrait.motion.Hop();
        if (isCounting) Sound.Play("reward");
    }
}
