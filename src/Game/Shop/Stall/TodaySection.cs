using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>What is there only today, and what comes again. The free things come first.</summary>
internal sealed class TodaySection() : ShopSection(ShopPlace.Today, "Shop|Today", "icon/clock")
{
    public override IEnumerable<Product> GetProducts() => base.GetProducts().Concat(GetWheel()).OrderBy(product => product.price.Length);

    /// <summary>What it has drawn waits there until the player takes it.</summary>
    private static IEnumerable<Product> GetWheel()
    {
        var wheel = SocialUtils.player.roulette;
        if (wheel.data.cargoes == null) yield break;
        yield return new([], [], _ => WindowSystem.Show<RouletteScreen>())
        {
            picture = "icon/wheel", note = text => text.SetText("Roulette|Title"), isSold = wheel.data.isTaken,
            way = wheel is { data.isTaken: false, drawn.Length: > 0 } ? "Boon|Take" : default,
        };
    }
}
