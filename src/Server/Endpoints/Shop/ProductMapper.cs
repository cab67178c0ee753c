using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Describes products to the client, with their content and price.</summary>
internal static class ProductMapper
{
    /// <summary>
    /// All products of the market, except those that nobody can buy because the server's owner has closed their feature for good. Other pages also
    /// look here, for example for the lowest price of a land's treasure.
    /// </summary>
    public static ProductTO[] OfMarket(CallContext context)
        => [.. from shelf in Shelf.all.Reverse()
               where shelf.place != MarketSection.None && !(shelf.feature is { } feature && context.NeverOpens(feature))
               from product in shelf.GetShown(context)
               select Of(context, product, product.place ?? shelf.place)];

    public static ProductTO Of(CallContext context, Product product, MarketSection place = MarketSection.None)
    {
        var (isForSale, reward) = (product.IsForSale(context), product.reward ?? []);
        CostTO[] tokens = product.tokens == 0 ? [] : [new() { eventTokens = new() { challengeId = product.eventNumber, count = product.tokens } }];
        return new()
        {
            id = product.id,
            place = place,
            content = isForSale || product.isGift
                ? Cargoes.Of(context, reward, product.hero, isTaken: !isForSale) : Cargoes.OfThings(context, reward, product.hero),
            price = [.. product.price.Show(), .. tokens],
            oldPrice = product.oldPrice?.Show(),
            bonus = product.bonus?.Show(),
            bestPrice = product.bestPrice,
            mostPopular = product.mostPopular,
            rise = product.rise,
            isSold = !isForSale,
            hasEnough = !isForSale && !product.isUnavailable && !reward.Any(item => item is UniqueReward),
            left = product.left,
            levels = product.levels,
            endSeconds = product.endDay is { } day ? Calendar.GetSecondsUntil(day, context.now) : 0,
            offer = product.offer,
            waitSeconds = Calendar.CountSeconds(context.now, product.readyAt),
        };
    }
}
