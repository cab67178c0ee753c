using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Describes products to the client, with their content and price.</summary>
internal static class ProductRecords
{
    public static ProductTO[] OfMarket(Turn turn)
        => [.. from shelf in Shelf.all.Reverse()
               where shelf.place != ShopPlace.None
               from product in shelf.GetShown(turn)
               select Of(turn, product, product.place ?? shelf.place)];

    public static ProductTO Of(Turn turn, Product product, ShopPlace place = ShopPlace.None)
    {
        var (isForSale, reward) = (product.IsForSale(turn), product.reward ?? []);
        CostTO[] tokens = product.tokens == 0 ? [] : [new() { eventTokens = new() { challengeId = product.eventNumber, count = product.tokens } }];
        return new()
        {
            id = product.id,
            place = place,
            content = isForSale || product.isGift
                ? Cargoes.Of(turn, reward, product.hero, isTaken: !isForSale) : Cargoes.OfThings(turn, reward, product.hero),
            price = [.. product.price.Show(), .. tokens],
            oldPrice = product.oldPrice?.Show(),
            bonus = product.bonus?.Show(),
            bestPrice = product.bestPrice,
            mostPopular = product.mostPopular,
            rise = product.rise,
            isSold = !isForSale,
            hasEnough = !isForSale && !product.isGone && !reward.Any(some => some is Unique),
            left = product.left,
            levels = product.levels,
            endSeconds = product.endDay is { } day ? Calendar.GetSecondsUntil(day, turn.now) : 0,
            offer = product.offer,
            waitSeconds = Calendar.CountSeconds(turn.now, product.readyAt),
        };
    }
}
