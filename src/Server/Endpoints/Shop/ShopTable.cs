using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>
/// What lies on the shelves for longer than a day. Nothing costs real money: the name of a product is the number by which it is bought.
/// </summary>
public static class ShopTable
{
    public static ShopTO GetProducts(GameServer server)
    {
        var shop = Blank.Of<ShopTO>();
        shop.avatarBorders = [.. from kind in server.economy.shop.borders
                                 from border in kind.ids
                                 select new ProductAvatarBorderTO
                                 {
                                     id = $"{BorderShelf.GetId(border)}",
                                     borderId = border,
                                     price = $"{kind.price.CountOf<Gems>()}",
                                     enabled = true,
                                 }];
        return shop;
    }

    public static UserShopTO GetOwnProducts(Turn turn)
    {
        var passes = new RankPassShelf().GetProducts(turn).ToArray();
        var shop = Blank.Of<UserShopTO>();
        shop.offers =
        [
            .. new PackShelf().GetProducts(turn).Where(pack => pack.reward!.CountOf<Gems>() > 0).Select(pack => Show(turn, pack)),
            .. OfferCalls.ShowContents(turn),
        ];
        shop.premiums = [new ShopPremiumTO { clientId = 1, days = turn.economy.shop.premium.days, inAppOriginal = $"{BoonShelf.Premium}" }];
        shop.inApps = [.. passes.Concat(new BoonShelf().GetProducts(turn)).Select(product => new InAppTO { id = $"{product.id}", price = $"{product.price.CountOf<Gems>()}" })];
        shop.purchases = [.. passes.Select(pass => new PurchaseTO { id = $"{pass.id}", purchased = pass.isSold, visibleInShop = true })];
        return shop;
    }

    private static ShopOfferTO Show(Turn turn, Product product) => new()
    {
        id = (int)product.id,
        clientId = product.clientId,
        data = [],
        items = [new OfferItemTO
        {
            clientId = product.clientId,
            cargoes = Cargoes.Of(turn.economy, product.reward!),
            priceGold = product.price.CountOf<Gold>(),
            fairId = product.id,
        }],
    };
}
