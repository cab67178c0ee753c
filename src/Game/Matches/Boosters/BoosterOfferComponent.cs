using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Shop;

namespace VL2.Matches;

/// <summary>Several boosters for one price, as long as the player is offered any. Chance chooses which they are.</summary>
internal sealed class BoosterOfferComponent : WindowComponent
{
    private const float ThingSize = 60;

    private readonly RewardItemComponent thing = new(ThingSize);
    private readonly CostButtonComponent button = new();

    public BoosterOfferComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(thing.Align(Align.Center));
        Add(button.Align(Align.Center));
    }

    public void Refresh()
    {
        var product = OffersManager.all.Select(offer => offer.next!.product)
            .FirstOrDefault(product => Array.Exists(product.content!, some => some.type == (int)GiftType.Booster));
        active = product != null;
        if (product == null) return;
        thing.SetInfo(product.content!);
        button.SetText(product.price is [] ? "Common|Free" : default);
        button.SetInfo(product.price!, product.oldPrice);
        button.goods = product.content;
        button.SetCallback(() => PurchasesManager.Buy(button, product.id));
    }
}
