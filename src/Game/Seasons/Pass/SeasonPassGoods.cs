using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Seasons;

/// <summary>What the shop sells for the road of the season's pass.</summary>
internal static class SeasonPassGoods
{
    private static PassRoad road => SeasonPassManager.instance.road;

    public static ProductTO? pass => Find(isPass: true, withLevels: false);

    /// <summary>The pass with some levels, as long as that many are left on the road.</summary>
    public static ProductTO? passWithLevels => Find(isPass: true, withLevels: true);

    /// <summary>The pass together with premium, for less than both cost apart.</summary>
    public static ProductTO? passWithPremium => SocialUtils.player.shop.GetProducts(ShopPlace.Passes)
        .FirstOrDefault(product => product.content is [{ type: (int)GiftType.EventPass }, { type: (int)GiftType.Premium }]);

    /// <summary>The pass of the next season, if it is already sold and the player doesn't have it.</summary>
    public static ProductTO? nextPass => SocialUtils.player.season.nextPass is { isSold: false } pass ? pass : null;

    /// <summary>The pass of the next season with its first levels.</summary>
    public static ProductTO? nextPassWithLevels => SocialUtils.player.season.nextPassWithLevels is { isSold: false } pass ? pass : null;

    public static ProductTO? level => Find(isPass: false, withLevels: true);

    private static ProductTO? Find(bool isPass, bool withLevels)
        => SocialUtils.player.shop.GetProducts(ShopPlace.Passes).FirstOrDefault(product
            => product.levels > 0 == withLevels && product.content is [{ type: (int)GiftType.EventPass }] == isPass
                && road.reached + product.levels <= road.steps.Length);
}

/// <summary>The season's pass. A press leads to all that it brings.</summary>
internal sealed class PassSection() : ShopSection(ShopPlace.Passes, "Resource|Pass", "icon/season-key", FeatureId.Season)
{
    protected override bool needsFeature => true;

    protected override IEnumerable<Product> FindProducts()
    {
        if (SeasonPassGoods.pass is { } pass && !SocialUtils.player.season.hasPass)
            yield return new Product([], pass.price!, _ => WindowSystem.Show<SeasonPassScreen>()) { picture = "icon/season-key" };
    }
}
