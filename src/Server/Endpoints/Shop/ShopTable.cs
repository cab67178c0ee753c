using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>
/// What is sold beside the fair. Nothing costs real money: each product is one of the fair's goods, and its name is the number by which
/// that is bought.
/// </summary>
public static class ShopTable
{
    [Endpoint("v/market/shop")]
    public static ShopTO GetProducts() => Blank.Of<ShopTO>();

    [Endpoint("v/market/getWithProducts")]
    public static UserShopTO GetOwnProducts(Turn turn)
    {
        var goods = new Goods(turn);
        var shop = Blank.Of<UserShopTO>();
        shop.offers = [.. goods.GetPacks().Where(good => good.reward!.gems > 0).Select(good => Show(turn, good))];
        shop.inApps = [.. goods.GetRankPasses().Select(good => new InAppTO { id = $"{good.id}", price = $"{good.price.gems}" })];
        shop.purchases = [.. from good in goods.GetRankPasses()
                             select new PurchaseTO { id = $"{good.id}", purchased = good.isSold, visibleInShop = true }];
        return shop;
    }

    private static ShopOfferTO Show(Turn turn, Good good) => new()
    {
        id = (int)good.id,
        clientId = good.clientId,
        data = [],
        items = [new OfferItemTO
        {
            clientId = good.clientId,
            cargoes = Cargoes.Of(turn.economy, good.reward!),
            priceGold = good.price.gold,
            fairId = good.id,
        }],
    };
}
