using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.Rewards.ResourceSource;

namespace VL2.Shop;

/// <summary>Finds offers that bring what is missing. The cheapest one that brings all of it comes before whatever else is sold.</summary>
internal sealed class OfferFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var found = (from offer in OffersManager.all
                     from item in offer.hasChoice ? offer.items : [offer.next]
                     from thing in Find(item.product.content!, missing).Take(1)
                     select (item.product, thing.icon, thing.amount)).ToArray();
        var best = found.Where(offer => missing.Length == 1 && offer.amount.min >= missing[0].count).Select(offer => offer.product)
            .OrderBy(product => new CostResources(product.price!).gems).ThenBy(product => new CostResources(product.price!).gold).FirstOrDefault();
        return from offer in found
               let product = offer.product
               let way = product == best ? Way.BestOffer : Way.Offer
               select product.price!.Length == 0
                   ? new ResourceSource(Way.Gift, offer.icon, "Finder|Present", "Common|Free", Buy(product)) { amount = offer.amount }
                   : new ResourceSource(way, offer.icon, "Finder|Offer", product.content!, product.price!, Buy(product)) { amount = offer.amount };
    }

    private static Action<CostButtonComponent> Buy(ProductTO product) => button => PurchasesManager.Buy(button, product.id);
}
