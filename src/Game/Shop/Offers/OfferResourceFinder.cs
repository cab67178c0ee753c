using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.Rewards.ResourceSource;

namespace VL2.Shop;

/// <summary>Finds offers that may contain missing resources.</summary>
internal sealed class OfferResourceFinder() : ResourceFinder(FeatureId.Shop)
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var found = (from offer in OffersManager.all
                     from item in FindItems(offer, missing)
                     from thing in Find(item.product.content!, missing).Take(1)
                     select (offer, item.product, thing.icon, thing.amount, lead: Lead(offer, item.product))).ToArray();
        var best = found.Where(offer => missing.Length == 1 && offer.amount.min >= missing[0].count).Select(offer => offer.product)
            .OrderBy(product => new CostResources(product.price!).gems).ThenBy(product => new CostResources(product.price!).gold).FirstOrDefault();
        return from thing in found
               let product = thing.product
               let way = product == best ? Way.BestOffer : Way.Offer
               select product.price!.Length == 0
                   ? new ResourceSource(Way.Gift, thing.icon, "Finder|Present", "Common|Free", thing.lead) { amount = thing.amount }
                   : new ResourceSource(way, thing.icon, "Finder|Offer", product.content!, product.price!, thing.lead)
                   {
                       amount = thing.amount, detail = () => OfferInfo.Find(thing.offer)!.GetTitle(thing.offer),
                   };
    }

    /// <summary>
    /// Returns the items of an offer. If one price includes several items, only the item with the largest amount of missing resources is returned.
    /// </summary>
    private static IEnumerable<ProfileOfferItem> FindItems(ProfileOffer offer, PricePart[] missing)
    {
        var items = OffersManager.FindItems(offer);
        return offer.isForSeveral ? items.OrderByDescending(Count).Take(1) : items;

        int Count(ProfileOfferItem item) => Find(item.product.content!, missing).Sum(thing => thing.amount.max);
    }

    /// <summary>Buys an item, or opens the offer if the player can choose further items for the same price.</summary>
    private static Action<CostButtonComponent> Lead(ProfileOffer offer, ProductTO product)
        => offer.isForSeveral ? _ => OffersManager.Show(offer, "finder") : button => PurchasesManager.Buy(button, product.id);
}
