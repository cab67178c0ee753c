using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>
/// Sells copies of the shown card, if some are missing for its next level and the market offers it today. The player can buy one, or several at once.
/// </summary>
internal sealed class BuyCopiesComponent : WindowComponent
{
    /// <summary>The maximum number of copies to buy at once.</summary>
    private const int Many = 4;

    private readonly CostButtonComponent one = new(), many = new();
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Center };

    public BuyCopiesComponent()
    {
        layout = LineLayout.Column(2);
        Add(time);
        var buttons = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        buttons.Add(one.Grow());
        buttons.Add(many.Grow());
        time.SetTime(() => SocialUtils.player.shop.GetSeconds(MarketSection.Cards), "Deck|AtStall");
    }

    /// <summary>Hides the remaining time in a low window, where the description of the card needs the room.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        time.active = !WindowSystem.isScreenLow && SocialUtils.player.shop.GetSeconds(MarketSection.Cards) > 0;
        return base.Measure(available);
    }

    /// <summary>The offer for copies; null if the market isn't unlocked yet or doesn't sell the card today, or if no copies are missing.</summary>
    public static ProductTO? FindOffer(ProfileSkill card)
        => card.copiesMissing > 0 && FeaturesManager.IsAvailable(FeatureId.Shop)
            ? SocialUtils.player.shop.Find(MarketSection.Cards, GiftType.Card, card.clientId) : null;

    /// <param name="card">The player's card; null to hide the component.</param>
    public void SetInfo(ProfileSkill? card)
    {
        var offer = card == null ? null : FindOffer(card);
        active = offer != null;
        if (!active) return;
        var most = int.Min(Many, card!.copiesMissing);
        many.active = most > 1;
        Offer(one, offer!, card.clientId, 1);
        Offer(many, offer!, card.clientId, most);
    }

    private static void Offer(CostButtonComponent button, ProductTO offer, int card, int count)
    {
        button.SetText("Deck|Copies", count);
        button.SetInfo(new CostResources(RisingPrice.Sum(new CostResources(offer.price!).gold, offer.rise, count), gems: 0).ToCostArray());
        button.goods = [CraftManager.MakeCargo(GiftType.Card, card, count)];
        button.SetCallback(() => PurchasesManager.Buy(button, offer.id, count: count));
    }
}
