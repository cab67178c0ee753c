using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Scenes;

/// <summary>Creates products for gallery scenes, and puts them on the market.</summary>
internal static class SampleProducts
{
    public static ProductTO Make(MarketSection section, CostResources price, params CargoTO[] content)
        => new() { place = section, price = price.ToCostArray(), content = content };

    /// <summary>The season's pass in a bundle with a week of premium.</summary>
    public static ProductTO MakePassWithPremium()
    {
        var set = Make(MarketSection.Passes, new(gold: 0, gems: 130), CraftManager.MakeCargo(GiftType.EventPass, ChallengesTO.BattlePass, 0),
            CraftManager.MakeCargo(GiftType.Premium, 0, 7));
        set.oldPrice = new CostResources(gold: 0, gems: 160).ToCostArray();
        return set;
    }

    /// <summary>Puts products on sale. They replace all other products in their sections.</summary>
    public static void Put(LocalProfile player, params ProductTO[] products)
    {
        var shop = player.shop.data;
        shop.products = [.. (shop.products ?? []).Where(known => !Array.Exists(products, product => product.place == known.place)), .. products];
        player.SetShop(shop);
    }
}
