using KX;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>
/// Daily products, free products that return after some hours, the wheel of the day, and the gifts for the first days of play. Products without a
/// price come first.
/// </summary>
internal sealed class TodaySection() : ShopSection(MarketSection.Today, "Shop|Today", "icon/clock")
{
    protected override IEnumerable<Product> FindProducts()
        => base.FindProducts().Concat(GetWelcomeGifts()).Concat(GetWheel()).OrderBy(product => product.price.Length);

    private static IEnumerable<Product> GetWelcomeGifts()
    {
        if (SocialUtils.player.streakData.GetNotCollectedItems(GiftOccasions.Welcome).Length == 0) yield break;
        yield return new([], [], _ => WindowSystem.Show<WelcomePopupScreen>())
        {
            picture = "icon/parcel", note = text => text.SetText("Welcome|Gifts"), way = "Boon|Take",
        };
    }

    /// <summary>The wheel of the day. The player can take a drawn prize until the day is over.</summary>
    private static IEnumerable<Product> GetWheel()
    {
        var wheel = SocialUtils.player.roulette;
        if (wheel.data.cargoes == null) yield break;
        yield return new([], [], _ => WindowSystem.Show<RouletteScreen>())
        {
            picture = "icon/wheel", note = text => text.SetText("Roulette|Title"), isSold = wheel.data.isTaken,
            secondsToReturn = wheel.data.isTaken ? Product.GetSecondsOfDay : null,
            way = wheel is { data.isTaken: false, drawn.Length: > 0 } ? "Boon|Take" : default,
        };
    }
}

/// <summary>Card copies and souls, which change every day. The player can pay to replace them earlier.</summary>
internal sealed class CardsSection() : ShopSection(MarketSection.Cards, "Shop|Cards", "icon/card")
{
    /// <summary>Returns no products for players with a single hero.</summary>
    protected override IEnumerable<Product> FindProducts()
        => SocialUtils.player.heroes.Count(hero => hero.CanPlay()) > 1 ? base.FindProducts().Concat(GetOthers()) : [];

    private static IEnumerable<Product> GetOthers()
    {
        if (SocialUtils.player.shop.data.rollPrice is not [_, ..] price) yield break;
        yield return new([], price, button => new Purchase<FairDataTO>(button) { request = NetworkManager.RerollShopFair }.Start())
        {
            display = ProductDisplay.Of<FaceDownCardComponent>(_ => { }),
            note = text => text.SetText("Shop|Others"),
        };
    }
}

/// <summary>A card that is face down. It is the picture of the purchase that replaces the cards and souls on sale.</summary>
internal sealed class FaceDownCardComponent : WindowComponent
{
    private const float MinSize = 80;

    public FaceDownCardComponent() => Add(new CardComponent { isFaceDown = true });

    public override Vector2 Measure(Vector2 available) => new(MinSize, MinSize);
}

internal sealed class ChestsSection() : ShopSection(MarketSection.Chests, "Shop|Chests", "icon/chest");

internal sealed class GoldSection() : ShopSection(MarketSection.Gold, "Shop|Gold", "icon/coins");

internal sealed class GemsSection() : ShopSection(MarketSection.Gems, "Shop|Gems", "icon/gems");

internal sealed class SkinsSection() : ShopSection(MarketSection.Skins, "Shop|Skins", "icon/cloak", FeatureId.Season)
{
    /// <summary>The looks for sale that the player doesn't have yet.</summary>
    protected override IEnumerable<Product> FindProducts()
        => sold.Where(look => !look.isSold).Select(look => Product.Of(SocialUtils.player.shop.FindBargain(look.content![0]) ?? look));
}

/// <summary>The goods of the travelling merchant, while he is in the village.</summary>
internal sealed class MerchantSection() : ShopSection(MarketSection.Merchant, "Merchant|Title", "icon/cart");
