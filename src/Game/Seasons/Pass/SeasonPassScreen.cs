using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Seasons;

/// <summary>The rewards of the season's pass, and the offers to buy the pass alone or in a bundle.</summary>
public sealed class SeasonPassScreen : Container
{
    private const float Width = 1000, RewardSize = 88, SmallReward = 64, MinOfferWidth = 380;

    private readonly ListComponent content = new() { template = MakeReward, layout = new FlowLayout(Theme.smallGap) };
    private readonly PassPurchaseGiftsComponent gifts = new(SmallReward);
    private readonly RoadOfferComponent single = new(), withLevels = new(), withPremium = new(), next = new(), nextWithLevels = new();

    public override void OnInit()
    {
        base.OnInit();
        this.Follow(Refresh, CallbackEventType.ChallengesChanged, CallbackEventType.ShopChanged);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), ui.Text("Resource|Pass", TextRole.Heading).Grow().Align(Align.Center)),
            ui.Text("Season|PassText"),
            content,
            gifts,
            ui.Columns(MinOfferWidth, single, withLevels, withPremium, next, nextWithLevels));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Creates a reward, which is smaller on a low screen to leave room for the prices.</summary>
    private static RewardItemComponent MakeReward() => WindowSystem.isScreenLow ? new(SmallReward) : new(RewardSize, hasCaption: true);

    private void Refresh()
    {
        if (SocialUtils.player.season.hasPass)
        {
            Hide(); // the pass has been bought, here or on another device
            return;
        }
        var rewards = SeasonPassManager.instance.road.GetPassRewards();
        content.Fill<RewardItemComponent>(rewards.Length, (item, index) => item.SetInfo(rewards[index]));
        gifts.Refresh();
        single.SetInfo(GetOffer("Season|OnlyPass", SeasonPassProducts.pass));
        withLevels.SetInfo(GetOffer("Season|PassWithLevels", SeasonPassProducts.passWithLevels));
        // the next season's passes replace the bundle with premium, which is also sold in the window of premium
        withPremium.SetInfo(SeasonPassProducts.nextPass == null ? GetOffer("Season|PassWithPremium", SeasonPassProducts.passWithPremium) : null);
        next.SetInfo(GetNext("Season|NextPass", SeasonPassProducts.nextPass));
        nextWithLevels.SetInfo(GetNext("Season|NextPassWithLevels", SeasonPassProducts.nextPassWithLevels));
    }

    private static RoadOffer? GetNext(LocalizationKey title, ProductTO? pass)
    {
        var look = SocialUtils.player.season.nextLook;
        return GetOffer(title, pass) is { } offer
            ? offer with { words = look == null ? "Season|NextPassText" : "Season|NextPassLook", last = look } : null;
    }

    private static RoadOffer? GetOffer(LocalizationKey title, ProductTO? pass)
    {
        if (pass == null) return null;
        var atOnce = SeasonPassManager.instance.road.GetAtOnce(pass.levels).Length;
        return new(title, pass.content!, atOnce, pass.price!, button => PurchasesManager.Buy(button, pass.id))
        {
            steps = pass.levels, oldPrice = pass.oldPrice,
        };
    }
}

/// <summary>The gifts for buying passes. Each purchase brings the next one.</summary>
internal sealed class PassPurchaseGiftsComponent : WindowComponent
{
    private readonly ListComponent gifts;

    public PassPurchaseGiftsComponent(float giftSize)
    {
        layout = LineLayout.Row(Theme.gap);
        Add(new TextComponent { maxLines = 3, bestFit = true }.Grow().Align(Align.Stretch, Align.Center))
            .SetText("Season|PassGifts");
        gifts = Add(new ListComponent { template = () => new RewardItemComponent(giftSize), layout = LineLayout.Row(Theme.smallGap) });
    }

    public void Refresh()
    {
        var challenges = SocialUtils.player.challenges;
        var (all, next) = (challenges.passGifts, challenges.passGift);
        active = all.Length > 1;
        gifts.Fill<RewardItemComponent>(all.Length, (item, index) =>
        {
            var cargo = all[index].cargoes![0];
            item.SetInfo(cargo, cargo == next ? RewardState.Next : all[index].isCollected ? RewardState.Taken : RewardState.Far);
        });
    }
}
