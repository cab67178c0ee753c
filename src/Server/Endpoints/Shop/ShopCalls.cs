using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The products of the market, and how they are bought.</summary>
public static class ShopCalls
{
    public static FairDataTO Get(Turn turn) => new()
    {
        products = ProductRecords.OfMarket(turn),
        gemsPerGold = turn.economy.shop.gemsPerGold,
        gemsPerMuchGold = turn.economy.shop.goldRates[1..],
        hoursPerGem = turn.economy.shop.hoursPerGem,
        validSec = Calendar.GetSecondsUntil(turn.person.today.number + 1, turn.now),
        rollPrice = turn.HasOthers() ? turn.economy.shop.cards.change.Show() : null,
    };

    /// <summary>Replaces the cards and souls on sale by others.</summary>
    public static FairDataTO Change(Turn turn)
    {
        if (!turn.HasOthers()) throw new Refusal(ErrorCode.NOT_AVAILABLE, "There are no others that somebody could use");
        turn.Pay(turn.economy.shop.cards.change);
        turn.Stock();
        return Get(turn);
    }

    public static FairBuyResponseTO Buy(Turn turn, BuyFairTO request)
        => new() { chests = [turn.Buy(request.id, request.count, request.others ?? [])] };

    public static FairBuyResponseTO BuyForEvent(Turn turn, BuyFairChallengeTO request)
    {
        var isSoldThere = request.challengeId == ChallengesTO.BattlePass
            || new EventGoodsShelf().GetProducts(turn).Any(goods => goods.id == request.id && goods.eventNumber == request.challengeId);
        if (!isSoldThere) throw new Refusal(ErrorCode.NOT_FOUND, "This event doesn't sell it");
        return new FairBuyResponseTO { chests = [turn.Buy(request.id)] };
    }

    /// <summary>Sells exactly the requested amount of gold.</summary>
    public static void BuyGold(Turn turn, BuyFairTO request)
    {
        if (request.count <= 0) throw new Refusal(ErrorCode.VALIDATION, "Nobody can buy less than one piece of gold");
        if (turn.economy.shop.gemsPerGold <= 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Gold is sold only in packs");
        turn.Pay([new Gems { count = ExactGold.GetGems(request.count, turn.economy.shop.goldRates) }]);
        turn.Grant([new Gold { count = request.count }]);
    }
}
