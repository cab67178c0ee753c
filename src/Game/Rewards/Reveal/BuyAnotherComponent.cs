using VL2.Database;
using VL2.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Offers another chest of the type that was just opened, or another gear draw with the same number of pieces.</summary>
internal sealed class BuyAnotherComponent : CostButtonComponent
{
    private readonly ProductTO? offer;

    /// <param name="leave">Closes the surrounding window before the purchase opens the next one.</param>
    public BuyAnotherComponent(ChestInfo[] chests, DropEntry[] entries, Action leave)
    {
        showOnStart = false;
        if (chests.Length > 0) SetText("Reveal|OneMore", chests[0].GetTitle());
        else SetText("Reveal|Again");
        offer = chests.Length > 0 ? FindChest(chests) : FindDraw(entries);
        if (offer == null) return;
        SetIcon(GameResourcesManager.Get(offer.content![0]).GetIcon(IconSize.Large));
        SetInfo(offer.price!);
        goods = offer.content;
        SetCallback(() =>
        {
            leave();
            AnalyticsManager.SendEvent("chest_onemore_buy", ("id", $"{offer.id}"));
            PurchasesManager.Buy(this, offer.id, onDrops: chests.Length > 0 ? null : drops => GearDrawAnalytics.Report(offer, drops));
        });
    }

    /// <summary>Whether there is something to buy.</summary>
    public bool isOffered => offer != null;

    /// <summary>The offer for another chest of the same type; null if there is none, or if the player is new.</summary>
    private static ProductTO? FindChest(ChestInfo[] chests)
        => SocialUtils.player.knowsOffers && SocialUtils.player.features.IsOpen(FeatureId.Shop)
            && chests.DistinctBy(chest => chest.clientId).Take(2).ToArray() is [var kind]
            ? SocialUtils.player.shop.Find(MarketSection.Chests, GiftType.Chest, kind.clientId) : null;

    /// <summary>
    /// The gear draw with as many pieces as the player has just received, if possible one that they can afford; null if there is none.
    /// </summary>
    private static ProductTO? FindDraw(DropEntry[] entries)
    {
        if (!Array.TrueForAll(entries, entry => entry.kind == GiftType.HeroInventoryItem)) return null;
        var (player, count) = (SocialUtils.player, entries.Sum(entry => entry.count));
        ProductTO[] draws = [.. player.shop.GetProducts(MarketSection.Gear).Where(draw => CraftManager.GetGiftValue(draw.content![0]) == count)];
        return Array.Find(draws, draw => player.CanSpend(draw.price!)) ?? draws.LastOrDefault();
    }
}
