/*
 * Lays out a title, a reward and a buy button in a row once, in the constructor. Refresh then
 * fills them from the current offers; nothing here listens for changes, so the owner has to call
 * it again.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Shop;

namespace VL2.Matches;

/// <summary>Shows a current offer that contains boosters; hidden if there is none.</summary>
internal sealed class BoosterOfferComponent : WindowComponent
{
    private const float ThingSize = 60, TitleWidth = 150;

    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Right, maxLines = 2, bestFit = true };
    private readonly RewardItemComponent thing = new(ThingSize);
    private readonly CostButtonComponent button = new();

    public BoosterOfferComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(title.Width(TitleWidth).Align(Align.Center));
        Add(thing.Align(Align.Center));
        Add(button.Align(Align.Center));
    }

    public void Refresh()
    {
        // Takes the first match in the list's order and checks only the product that each offer
        // sells next.
        var offer = Array.Find(OffersManager.all,
            offer => Array.Exists(offer.next!.product.content!, some => some.type == (int)GiftType.Booster));
        // Without a match the parts keep their previous content, unseen while the row is inactive.
        active = offer != null;
        if (offer == null) return;
        var product = offer.next!.product;
        title.SetText(() => OfferInfo.Find(offer)!.GetTitle(offer));
        thing.SetInfo(product.content!);
        // An empty price list means that the product is free.
        button.SetText(product.price is [] ? "Common|Free" : default);
        button.SetInfo(product.price!, product.oldPrice);
        button.goods = product.content;
        button.SetCallback(() => PurchasesManager.Buy(button, product.id));
    }
}
