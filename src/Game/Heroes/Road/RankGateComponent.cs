using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The gate at the end of a part of the road: what the rank behind it brings.</summary>
internal sealed class RankGateComponent : PanelComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly RankGainsComponent gains = new();

    public RankGateComponent()
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap);
        Add(title);
        Add(gains);
    }

    /// <param name="rank">The rank behind the gate.</param>
    public void SetInfo(ProfileHero hero, int rank)
    {
        var isLast = rank > hero.trophyRoad.ranks.Length;
        title.SetText(isLast ? "HeroRoad|End" : hero.rank >= rank ? "HeroRoad|Open" : "HeroRoad|Gate", rank);
        gains.active = !isLast;
        if (!isLast) gains.SetInfo(hero, rank);
    }
}
