using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Shop;

/// <summary>Gems for gold.</summary>
internal sealed class GemsSection() : ShopSection(ShopPlace.Gems, "Shop|Gems", "icon/gems")
{
    public override IEnumerable<Product> GetProducts()
        => from offer in SocialUtils.player.shop.products.offers ?? []
           where offer.additional == null // else it has a poster, and is there for a while
           from item in offer.items ?? []
           let price = item.priceGold ?? 0
           where price > 0
           select new Product(item.cargoes ?? [], new CostResources(gold: price, gems: 0).ToCostArray(), button => PurchasesManager.Buy(button, item.fairId));
}
