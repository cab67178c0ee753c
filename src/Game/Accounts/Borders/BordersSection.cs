using VL2.Profiles;
using VL2.Shop;
using VL2.UI;

namespace VL2.Accounts;

/// <summary>Borders for portraits that the player doesn't have yet.</summary>
internal sealed class BordersSection() : ShopSection(ShopPlace.Borders, "Borders|Title", "icon/frame")
{
    public override IEnumerable<Product> GetProducts()
        => from border in BorderGoods.GetAll()
           where !SocialUtils.player.availableAvatarBorders.Contains(border.clientId)
           select new Product([BorderGoods.MakeCargo(border)], BorderGoods.GetPrice(border), button => BorderGoods.Buy(border, button));
}
