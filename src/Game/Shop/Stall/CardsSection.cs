using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>Copies of some cards and souls of some heroes, others each day. Whoever doesn't want to wait gets others for gems.</summary>
internal sealed class CardsSection() : ShopSection(ShopPlace.Cards, "Shop|Cards", "icon/card")
{
    /// <summary>With a single hero there is nothing to choose from.</summary>
    public override IEnumerable<Product> GetProducts()
        => SocialUtils.player.heroes.Count(hero => hero.CanPlay()) > 1 ? base.GetProducts().Concat(GetOthers()) : [];

    private static IEnumerable<Product> GetOthers()
    {
        if (SocialUtils.player.shop.data.rollPrice is not [_, ..] price) yield break;
        yield return new([], price, button => new Purchase<FairDataTO>(button) { request = NetworkManager.RerollShopFair }.Start())
        {
            face = ProductFace.Of<OthersComponent>(_ => { }),
            note = text => text.SetText("Shop|Others"),
        };
    }
}
