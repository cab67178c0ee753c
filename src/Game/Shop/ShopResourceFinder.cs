using KX.Content;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.Rewards.ResourceSource;

namespace VL2.Shop;

/// <summary>Finds missing resources at the market: the exact amount of missing gold, and products that may contain missing resources.</summary>
internal sealed class ShopResourceFinder() : ResourceFinder(FeatureId.Shop)
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing) => FindExactly(missing).Concat(FindGoods(missing));

    /// <summary>Finds products that contain this look, in all sections. Of those that contain nothing else, only the cheapest is listed.</summary>
    protected override IEnumerable<ResourceSource> Find(ProfileSkin skin)
    {
        var ways = from section in ShopSection.all
                   from product in section.GetProducts()
                   where !product.isSold && !product.isReturning && product.content.Any(skin.IsIn)
                   let price = new CostResources(product.price)
                   orderby price.gems, price.gold
                   select new ResourceSource(Way.Pack, "icon/stall", "Look|AtMarket", product.content, product.price, product.Buy);
        return ways.DistinctBy(way => way.goods is [_] ? null : way);
    }

    private static IEnumerable<ResourceSource> FindExactly(PricePart[] missing)
        => from gold in missing
           where gold.type == GiftType.Gold
           let price = SocialUtils.player.shop.GetGoldPrice(gold.count)
           where price.Length > 0
           select new ResourceSource(Way.Exchange, "icon/coins", "Finder|Exactly", [CraftManager.MakeCargo(GiftType.Gold, 0, gold.count)], price,
               button => PurchasesManager.BuyGold(button, gold.count))
           { amount = new(gold.count, gold.count) };

    /// <summary>Finds products that may contain missing resources, except the merchant's. Offers have their own finder.</summary>
    private static IEnumerable<ResourceSource> FindGoods(PricePart[] missing)
        => from section in ShopSection.all
           where section.place is not (MarketSection.Offers or MarketSection.Merchant)
           from product in section.GetProducts()
           where !product.isSold && !product.isReturning
           from found in Find(product.content, missing).Take(1)
           let kind = GetKind(section, product)
           let icon = GameResourcesManager.Get(product.content[0]).GetIcon()
           select product.isFree
               ? new ResourceSource(Way.Gift, icon, "Finder|Present", "Common|Free", product.Buy) { amount = found.amount }
               : new ResourceSource(kind.way, icon, kind.text, product.content, product.price, product.Buy) { amount = found.amount };

    private static (Way way, LocalizationKey text) GetKind(ShopSection section, Product product)
        => section.secondsLeft != null ? (Way.Bargain, "Finder|Bargain")
            : product.content[0].type == (int)GiftType.Chest ? (Way.SoldChest, "Finder|SoldChest") : (Way.Pack, "Finder|Pack");
}
