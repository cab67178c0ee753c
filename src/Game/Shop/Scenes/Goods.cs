using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Shop.Scenes;

/// <summary>Fills the market as a server would.</summary>
internal static class Goods
{
    public static ProductTO Make(ShopPlace place, CostResources price, params CargoTO[] content)
        => new() { place = place, price = price.ToCostArray(), content = content };

    /// <summary>In place of what has lain there.</summary>
    public static void Put(LocalProfile player, params ProductTO[] products)
    {
        var shop = player.shop.data;
        shop.products = [.. (shop.products ?? []).Where(known => !Array.Exists(products, product => product.place == known.place)), .. products];
        player.SetShop(shop);
    }
}
