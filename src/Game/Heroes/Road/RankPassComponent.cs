using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>The pass of one rank: what it gives, and what it costs whoever doesn't have it yet.</summary>
internal sealed class RankPassComponent : PanelComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { maxLines = 5, bestFit = true };
    private readonly ProductComponent product = new() { isAlone = true };

    public RankPassComponent()
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), Theme.gap);
        var words = Add(new Group { layout = new LineLayout(true, Theme.smallGap) }.Grow());
        words.Add(title);
        words.Add(text);
        Add(product.Align(Align.Center));
    }

    public void SetInfo(ProfileHero hero, HeroTrophyRoadRank rank)
    {
        title.SetText("HeroRoad|Pass", rank.rank);
        var ready = rank.steps.Count(step => step.CanTake(withPass: true, checkPass: false));
        if (rank.hasPass) text.SetText("HeroRoad|HasPass");
        else if (rank.rank > hero.rank) text.SetText("HeroRoad|PassLater", rank.rank);
        else if (!rank.passIsWorthIt) text.SetText("HeroRoad|PassIsGold");
        else if (ready > 0) text.SetText("HeroRoad|PassGivesNow", ready);
        else text.SetText("HeroRoad|PassGives");
        product.active = rank.pass != null && (rank.hasPass || (rank.rank <= hero.rank && rank.passIsWorthIt));
        if (product.active) product.SetInfo(Product.Of(rank.pass!) with { isSold = rank.hasPass });
    }
}
