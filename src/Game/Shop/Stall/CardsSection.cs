using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Shop;

/// <summary>Copies of some cards and souls of some heroes, others each day. Whoever doesn't want to wait gets others for gems.</summary>
internal sealed class CardsSection() : ShopSection(ShopPlace.Cards, "Shop|Cards", "icon/card")
{
    private static LocalProfile player => SocialUtils.player;
    private static ProfileShop shop => player.shop;

    public override Func<double> secondsLeft => () => shop.GetSeconds(shop.data.validSec);

    /// <summary>With a single hero there is nothing to choose from.</summary>
    public override IEnumerable<Product> GetProducts()
        => player.heroes.Count(hero => hero.CanPlay()) > 1 ? [.. GetCards(), .. GetSouls(), .. GetOthers()] : [];

    private static IEnumerable<Product> GetCards()
        => from card in shop.data.cards ?? []
           let known = player.skills.GetSkillById(card.skillId)
           where known != null
           select Sell(card.id, CraftManager.MakeCargo(Type.Card, card.skillId, 1), shop.GetPrice(card), known.copiesWanted);

    private static IEnumerable<Product> GetSouls()
        => from soul in shop.data.souls ?? []
           let hero = player.GetHeroItem(soul.heroId)
           where hero != null
           select Sell(soul.id, CraftManager.MakeCargo(Type.Soul, soul.heroId, 1), shop.GetPrice(soul), hero.soulsWanted);

    private static Product Sell(long id, CargoTO content, int gold, int wanted)
        => new([content], new CostResources(gold, gems: 0).ToCostArray(), button => PurchasesManager.Buy(button, id)) { isSold = wanted == 0 };

    private static IEnumerable<Product> GetOthers()
    {
        if (shop.data.rollPrice <= 0) yield break;
        yield return new([], new CostResources(gold: 0, gems: shop.data.rollPrice).ToCostArray(),
            button => new Purchase<FairDataTO>(button) { request = NetworkManager.RerollShopFair }.Start())
        {
            face = ProductFace.Of<OthersComponent>(_ => { }),
            note = text => text.SetText("Shop|Others"),
        };
    }
}
