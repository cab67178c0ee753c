using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Accounts;

/// <summary>The shop section for portrait borders. Borders that the player already has are left out.</summary>
internal sealed class BorderShopSection() : ShopSection(MarketSection.Borders, "Borders|Title", "icon/frame", FeatureId.Season)
{
    protected override IEnumerable<Product> FindProducts()
        => from border in DatabaseManager.GetFiltered<AvatarBorderInfo>()
           orderby border.clientId
           let product = BorderGoods.Find(border)
           where product is { isSold: false }
           select product;
}
