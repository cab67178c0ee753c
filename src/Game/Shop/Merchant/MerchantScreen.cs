using KX.Content;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>The merchant who has come to the village, and the three things on his cart.</summary>
public sealed partial class MerchantScreen : Container
{
    private static readonly LocalizationKey[] greetings = ["Merchant|Say1", "Merchant|Say2", "Merchant|Say3", "Merchant|Say4"];

    private bool hasSold;

    private static LocalProfile profile => SocialUtils.player;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        this.Follow(Refresh, CallbackEventType.ShopChanged);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        merchant.Greet();
    }

    private void Refresh()
    {
        Product[] things = [.. from product in profile.shop.GetProducts(ShopPlace.Merchant) select Product.Of(product, OnBought)];
        if (things.Length == 0)
        {
            Hide(); // he has left meanwhile
            return;
        }
        time.SetTime(() => profile.shop.GetSeconds(ShopPlace.Merchant), "Merchant|Leaves");
        words.SetText(Array.TrueForAll(things, thing => thing.isSold) ? "Merchant|Empty" : hasSold ? "Merchant|Thanks"
            : greetings[profile.activeDays % greetings.Length]);
        cart.Fill<ProductComponent>(things.Length, (cell, index) => cell.SetInfo(things[index]));
    }

    private void OnBought(bool isBought)
    {
        if (IsDestroyed || !isBought) return;
        hasSold = true;
        merchant.Rejoice();
        Refresh();
    }
}
