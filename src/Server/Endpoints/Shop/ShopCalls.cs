using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The products of the market, and how they are bought.</summary>
public static class ShopCalls
{
    public static FairDataTO Get(CallContext context) => new()
    {
        products = ProductMapper.OfMarket(context),
        gemsPerGold = context.economy.shop.gemsPerGold,
        gemsPerMuchGold = context.economy.shop.goldRates[1..],
        hoursPerGem = context.economy.shop.hoursPerGem,
        validSec = Calendar.GetSecondsUntil(context.person.today.number + 1, context.now),
        rollPrice = context.CanRestock() ? context.economy.shop.cards.change.Show() : null,
    };

    /// <summary>Replaces the cards and souls on sale by others.</summary>
    public static FairDataTO Change(CallContext context)
    {
        if (!context.CanRestock()) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "There are no other goods that the player could use");
        context.Pay(context.economy.shop.cards.change);
        context.RestockMarket();
        return Get(context);
    }

    public static FairBuyResponseTO Buy(CallContext context, BuyFairTO request)
        => new() { chests = [context.Buy(request.id, request.count, request.others ?? [])] };

    public static FairBuyResponseTO BuyForEvent(CallContext context, BuyFairChallengeTO request)
    {
        var isSoldThere = request.challengeId == ChallengesTO.BattlePass
            || new EventGoodsShelf().GetProducts(context).Any(goods => goods.id == request.id && goods.eventNumber == request.challengeId);
        if (!isSoldThere) throw new RefusedException(ErrorCode.NOT_FOUND, "The shop of this event doesn't sell this");
        return new FairBuyResponseTO { chests = [context.Buy(request.id)] };
    }

    /// <summary>Sells exactly the requested amount of gold.</summary>
    public static void BuyGold(CallContext context, BuyFairTO request)
    {
        if (request.count <= 0) throw new RefusedException(ErrorCode.VALIDATION, "The amount of gold must be above 0");
        if (context.economy.shop.gemsPerGold <= 0) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Gold is sold only in packs");
        context.Pay([new Gems { count = MissingGoldPrice.GetGems(request.count, context.economy.shop.goldRates) }]);
        context.Grant([new Gold { count = request.count }]);
    }
}
