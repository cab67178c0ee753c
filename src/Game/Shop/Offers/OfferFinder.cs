using VL2.Profiles;
using VL2.Rewards;
using static VL2.Rewards.ResourceSource;

namespace VL2.Shop;

/// <summary>Offers that bring what is missing. The cheapest one that brings all of it comes before whatever else is sold.</summary>
internal sealed class OfferFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var found = (from offer in OffersManager.all
                     from item in offer.hasChoice ? offer.items : [offer.next]
                     from thing in Find(item.data.cargoes ?? [], missing).Take(1)
                     select (item, thing.icon, thing.amount)).ToArray();
        var best = found.Where(offer => missing.Length == 1 && offer.amount.min >= missing[0].count).Select(offer => offer.item)
            .MinBy(item => (item.data.priceGems ?? 0, item.data.priceGold ?? 0));
        return from offer in found
               let price = offer.item.price.ToCostArray()
               select price.Length == 0
                   ? new ResourceSource(Way.Gift, offer.icon, "Finder|Present", "Common|Free", Buy(offer.item)) { amount = offer.amount }
                   : new ResourceSource(offer.item == best ? Way.BestOffer : Way.Offer, offer.icon, "Finder|Offer", offer.item.data.cargoes ?? [], price, Buy(offer.item)) { amount = offer.amount };
    }

    private static Action<CostButtonComponent> Buy(ProfileOfferItem item) => button => PurchasesManager.Buy(button, item.data.fairId);
}
