using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Seasons;

/// <summary>
/// The heroes whose rating was lowered for the new season, with the old and new ratings and the gold that compensates for the difference.
/// </summary>
internal sealed class RatingResetComponent : WindowComponent
{
    private const float PortraitSize = 52, CoinSize = 22;

    public RatingResetComponent(HeroSeasonRatingRecalculationTO[] falls)
    {
        layout = new FlowLayout(Theme.gap);
        foreach (var fall in falls)
            if (SocialUtils.player.GetHeroItem(fall.heroId)?.skin is { } look) AddPart(Describe(fall, look));
    }

    private static Group Describe(HeroSeasonRatingRecalculationTO fall, SkinHeroInfo look)
    {
        var part = new Group { layout = LineLayout.Row(Theme.smallGap) };
        part.Add(new PortraitComponent().Size(PortraitSize, PortraitSize).Align(Align.Center)).SetHero(look);
        var numbers = part.Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center));
        numbers.Add(new TextComponent { role = TextRole.Strong, maxLines = 1 })
            .SetValue($"{fall.achievedRating}\u00a0→\u00a0{fall.recalculatedRating}");
        var count = CraftManager.SumCargo(fall.compensation ?? []).Sum(cargo => cargo.currency.count);
        if (count == 0) return part; // the difference was too small for any gold
        var gold = numbers.Add(new Group { layout = LineLayout.Row(4) });
        gold.Add(new ImageComponent { picture = "icon/coins" }.Size(CoinSize, CoinSize).Align(Align.Center));
        gold.Add(new TextComponent { role = TextRole.Small, maxLines = 1 }).SetValue(count, "+{0}");
        return part;
    }
}
