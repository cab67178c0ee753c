using KX.Content;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>What the shop always has for gems.</summary>
internal abstract class PackSection(ShopPlace place, LocalizationKey title, PictureId icon, Func<FairDataTO.ItemTO, bool> isHere) : ShopSection(place, title, icon)
{
    public override IEnumerable<Product> GetProducts()
        => from item in SocialUtils.player.shop.data.items ?? []
           where isHere(item)
           select new Product(item.data ?? [], Gems(item.price), button => PurchasesManager.Buy(button, item.id)) { oldPrice = Gems(item.priceOld) };

    private static CostTO[] Gems(int count) => new CostResources(Currency.Gems, count).ToCostArray();
}

internal sealed class ChestsSection() : PackSection(ShopPlace.Chests, "Shop|Chests", "icon/chest", item => item.chestId > 0);

internal sealed class GoldSection() : PackSection(ShopPlace.Gold, "Shop|Gold", "icon/coins", item => item.gold > 0);
