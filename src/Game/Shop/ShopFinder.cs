using KX.Content;
using VL2.Features;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Rewards.ResourceSource;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Shop;

/// <summary>Exactly as much gold as is missing, and whatever else lies at the stall and can hold what is missing.</summary>
internal sealed class ShopFinder : ResourceFinder
{
    /// <summary>What else is sold has a way of its own.</summary>
    private static readonly Dictionary<ShopPlace, (Way way, LocalizationKey text)> places = new()
    {
        [ShopPlace.Today] = (Way.Bargain, "Finder|Bargain"),
        [ShopPlace.Cards] = (Way.Bargain, "Finder|Bargain"),
        [ShopPlace.Chests] = (Way.SoldChest, "Finder|SoldChest"),
        [ShopPlace.Gold] = (Way.Pack, "Finder|Pack"),
        [ShopPlace.Gems] = (Way.Pack, "Finder|Pack"),
    };

    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => FeaturesManager.IsAvailable(FeatureId.Shop) ? [.. FindExactly(missing), .. FindGoods(missing)] : [];

    private static IEnumerable<ResourceSource> FindExactly(PricePart[] missing)
        => from gold in missing
           where gold.type == Type.Gold
           let price = SocialUtils.player.shop.GetGoldPrice(gold.count)
           where price.Length > 0
           select new ResourceSource(Way.Exchange, "icon/coins", "Finder|Exactly", [Gold(gold.count)], price, button => BuyExactly(gold.count, button)) { amount = new(gold.count, gold.count) };

    private static void BuyExactly(int gold, CostButtonComponent button) => new Purchase<ModelTO>(button)
    {
        request = answer => NetworkManager.BuyShopGold(gold, answer),
        drops = _ => [new() { slots = [Gold(gold)] }],
    }.Start();

    private static CargoTO Gold(int count) => CraftManager.MakeCargo(Type.Gold, 0, count);

    private static IEnumerable<ResourceSource> FindGoods(PricePart[] missing)
        => from section in ShopSection.all
           where places.ContainsKey(section.place)
           from product in section.GetProducts()
           where !product.isSold
           from found in Find(product.content, missing).Take(1)
           let place = places[section.place]
           let icon = GameResourcesManager.Get(product.content[0]).GetIcon()
           select product.isFree
               ? new ResourceSource(Way.Gift, icon, "Finder|Present", "Common|Free", product.Buy) { amount = found.amount }
               : new ResourceSource(place.way, icon, place.text, product.content, product.price, product.Buy) { amount = found.amount };
}
