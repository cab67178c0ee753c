using VL2.Database;
using VL2.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Reports draws of random gear to the analytics, with the rarity of each piece.</summary>
internal static class GearDrawAnalytics
{
    public static void Report(ProductTO product, DropItemResponseTO[] drops)
    {
        var price = PricePart.Of(product.price!).FirstOrDefault(); // empty if the server is configured to make draws free
        HeroInventoryItemInfo[] pieces =
        [
            .. from cargo in drops.SelectMany(drop => drop.slots ?? [])
               let piece = GameResourcesManager.Get(cargo).subject as HeroInventoryItemInfo
               where piece != null
               from one in Enumerable.Repeat(piece, GiftKinds.CountPieces(cargo)) // equal pieces come as one cargo
               select one,
        ];
        AnalyticsManager.SendEvent("gacha_open", ("id", $"{product.id}"), ("type", $"{price.type}"), ("value", $"{price.count}"),
            ("pieces", string.Join('|', pieces.Select(item => item.clientId))), ("rarity", string.Join('|', pieces.Select(item => item.rarity))));
    }
}
