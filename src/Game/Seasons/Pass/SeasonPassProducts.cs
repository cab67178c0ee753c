using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Seasons;

/// <summary>The products for the season's pass.</summary>
internal static class SeasonPassProducts
{
    private static PassRoad road => SeasonPassManager.instance.road;

    public static ProductTO? pass => Find(isPass: true, withLevels: false);

    /// <summary>The pass in a bundle with some levels, while enough levels are left.</summary>
    public static ProductTO? passWithLevels => Find(isPass: true, withLevels: true);

    /// <summary>The pass in a bundle with premium, for less than both cost separately.</summary>
    public static ProductTO? passWithPremium => SocialUtils.player.shop.GetProducts(MarketSection.Passes)
        .FirstOrDefault(product => product.content is [{ type: (int)GiftType.EventPass }, { type: (int)GiftType.Premium }]);

    /// <summary>The next season's pass; null if it isn't sold yet, or if the player already has it.</summary>
    public static ProductTO? nextPass => SocialUtils.player.season.nextPass is { isSold: false } pass ? pass : null;

    /// <summary>The next season's pass in a bundle with its first levels.</summary>
    public static ProductTO? nextPassWithLevels => SocialUtils.player.season.nextPassWithLevels is { isSold: false } pass ? pass : null;

    public static ProductTO? level => Find(isPass: false, withLevels: true);

    private static ProductTO? Find(bool isPass, bool withLevels)
        => SocialUtils.player.shop.GetProducts(MarketSection.Passes).FirstOrDefault(product
            => product.levels > 0 == withLevels && product.content is [{ type: (int)GiftType.EventPass }] == isPass
                && road.reached + product.levels <= road.steps.Length);
}

/// <summary>The shop section with the season's pass. A press on the pass opens the window in which it is sold.</summary>
internal sealed class PassShopSection() : ShopSection(MarketSection.Passes, "Resource|Pass", "icon/season-key", FeatureId.Season)
{
    protected override bool needsFeature => true;

    protected override IEnumerable<Product> FindProducts()
    {
        if (SeasonPassProducts.pass is { } pass && !SocialUtils.player.season.hasPass)
            yield return new Product([], pass.price!, _ => WindowSystem.Show<SeasonPassScreen>()) { picture = "icon/season-key" };
    }
}
