using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>The pass of one rank: what it gives, and what it costs whoever doesn't have it yet.</summary>
internal sealed class RankPassComponent : PanelComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { maxLines = 4, bestFit = true };
    private readonly CostButtonComponent button = new();

    public RankPassComponent()
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap);
        Add(title);
        Add(text);
        button.SetText("HeroRoad|Buy");
        Add(button.MinWidth(Theme.buttonWidth).Align(Stage.Windows.Align.Center));
    }

    public void SetInfo(ProfileHero hero, HeroTrophyRoadRank rank)
    {
        title.SetText("HeroRoad|Pass", rank.rank);
        var ready = rank.steps.Count(step => step.CanTake(withPass: true, checkPass: false));
        if (rank.hasPass) text.SetText("HeroRoad|HasPass");
        else if (rank.rank > hero.rank) text.SetText("HeroRoad|PassLater", rank.rank);
        else if (ready > 0) text.SetText("HeroRoad|PassGivesNow", ready);
        else text.SetText("HeroRoad|PassGives");
        button.SetInfo(SocialUtils.player.shop.GetPrice(rank.passFairId));
        button.active = !rank.hasPass && rank.rank <= hero.rank && button.cost.Length > 0;
        button.SetCallback(() => Buy(rank.passFairId));
    }

    private void Buy(long passId) => new Purchase<FairBuyResponseTO>(button)
    {
        request = answer => NetworkManager.BuyShopFair(passId, answer),
        drops = data => data.chests,
        touched = ProfileRequestMask.Resources | ProfileRequestMask.Heroes,
    }.Start();
}
