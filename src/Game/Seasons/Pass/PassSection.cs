using Stage.Windows;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Seasons;

/// <summary>The season's pass. A press leads to all that it brings.</summary>
internal sealed class PassSection() : ShopSection(ShopPlace.Passes, "Resource|Pass", "icon/season-key")
{
    public override IEnumerable<Product> GetProducts()
    {
        if (SeasonPassGoods.pass is { } pass && !SocialUtils.player.season.hasPass && FeaturesManager.IsAvailable(FeatureId.Season))
            yield return new Product([], pass.price!, _ => WindowSystem.Show<SeasonPassScreen>()) { picture = "icon/season-key" };
    }
}
