/*
 * Offers an event's unsold goods as sources for a missing price part that belongs to an event. The
 * part's customId leads to the event, parts without a known event are skipped, and each pack's
 * content is searched for that one part.
 */
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Events.Goods;

/// <summary>Finds points and tokens that are sold in an event.</summary>
internal sealed class EventShopResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from part in missing
           where IsOfEvent(part)
           let current = CurrentEvent.Find(part.customId)
           where current != null
           from goods in current.rules.goods ?? []
           where !goods.isSold
           from found in Find(goods.content!, [part])
           select new ResourceSource(ResourceSource.Way.Pack, found.icon, "Finder|Pack", goods.content!, goods.price!,
               button => PurchasesManager.BuyForEvent(button, goods.id, current.number))
           {
               // Taken from the match in the content, so it tells how much of the missing part the
               // pack yields.
               amount = found.amount,
           };
}
