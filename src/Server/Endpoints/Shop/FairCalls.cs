/*
 * Lists the shop's goods and sells them. Get asks Goods for each kind of good on offer and turns
 * them into the different shapes that the client expects, and small helpers build the single
 * entries. Purchases go by the number of the good to turn.Buy, while Change and BuyGold take their
 * price with turn.Pay themselves. Change ends with Get, so the client receives the new stock at
 * once.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The shop's goods for what the player has earned.</summary>
public static class FairCalls
{
    // The kinds of goods that the game shows side by side.
    private const int GoldPack = 1, ChestItem = 2;

    [Endpoint("v/market/fair")]
    public static FairDataTO Get(Turn turn)
    {
        var (goods, shop) = (new Goods(turn), turn.economy.shop);
        // Time until the player's next day begins. The cards and the daily sale both end then.
        var seconds = Calendar.GetSecondsUntil(turn.person.today.number + 1, turn.now);
        var fair = Blank.Of<FairDataTO>();
        // Packs without gold are left out here.
        fair.items =
        [
            .. goods.GetPacks().Where(good => good.reward!.gold > 0).Select(good => Show(turn, good, GoldPack)),
            .. goods.GetChests().Select(good => Show(turn, good, ChestItem)),
        ];
        // The step is how often the player has bought this card today.
        fair.cards = [.. from good in goods.GetCards()
                         select new FairDataTO.CardTO { id = good.id, skillId = good.clientId, step = CountBought(turn, good) }];
        fair.souls = [.. from good in goods.GetSouls()
                         select new FairDataTO.SoulTO { id = good.id, heroId = good.clientId, step = CountBought(turn, good) }];
        (fair.cardStepGold, fair.soulStepGold) = (shop.cards.copyGold, shop.cards.soulGold);
        (fair.validSec, fair.rollPrice) = (seconds, shop.cards.change.gems);
        // Sold slots stay in the list and are marked as purchased, unlike campaigns, which
        // disappear once they are sold.
        fair.daily = new FairDataTO.DailySaleTO { endSeconds = seconds, items = [.. goods.GetSlots().Select(good => ShowSlot(turn, good))] };
        // The order of GetPass matters: its last good is shown as a single level, and the ones
        // before it as passes. Of three goods, the first two land here and the third in
        // challengeLevels.
        fair.eventPass = [.. goods.GetPass().SkipLast(1).Select(ShowPass)];
        fair.challengeLevels = [.. goods.GetPass().TakeLast(1).Select(ShowLevel)];
        fair.campaigns = [.. goods.GetCampaigns().Where(good => !good.isSold).Select(ShowCampaign)];
        return fair;
    }

    /// <summary>Other cards and souls.</summary>
    [Endpoint("v/market/roll")]
    public static FairDataTO Change(Turn turn)
    {
        // The price comes first, then the new stock, and Get must run last to show it.
        turn.Pay(turn.economy.shop.cards.change);
        turn.Stock();
        return Get(turn);
    }

    [Endpoint("v/market/fair/buy")]
    public static FairBuyResponseTO Buy(Turn turn, BuyFairTO request) => new() { chests = [turn.Buy(request.id, request.count)] };

    [Endpoint("v/market/fair/buyChallenge")]
    public static FairBuyResponseTO BuyForEvent(Turn turn, BuyFairChallengeTO request)
    {
        // Only the pass sells levels, so another event is refused before anything is bought.
        if (request.challengeId != ChallengesTO.BattlePass) throw new Refusal(ErrorCode.NOT_FOUND, "This event sells nothing");
        return new FairBuyResponseTO { chests = [turn.Buy(request.id)] };
    }

    /// <summary>Exactly as much gold as somebody lacks.</summary>
    [Endpoint("v/market/buyGold")]
    public static void BuyGold(Turn turn, BuyFairTO request)
    {
        // Zero or a negative count would make a price of nothing or less, so it is refused before
        // the payment.
        if (request.count <= 0) throw new Refusal(ErrorCode.VALIDATION, "Nobody can buy less than one piece of gold");
        // Rounds up to whole gems. At 0.01 gems per gold, 250 gold would cost 2.5 and so costs 3,
        // and even a single piece costs 1.
        turn.Pay(new Price { gems = (int)Math.Ceiling((double)request.count * turn.economy.shop.gemsPerGold) });
        turn.Grant(new Reward { gold = request.count });
    }

    /// <summary>
    /// Goods not bought today have no entry and count as 0.
    /// </summary>
    private static int CountBought(Turn turn, Good good) => turn.person.today.bought.GetValueOrDefault(good.id);

    /// <summary>
    /// Needs a good with a reward. The kind is given by the caller, since it depends on the list
    /// that the good came from.
    /// </summary>
    private static FairDataTO.ItemTO Show(Turn turn, Good good, int kind) => new()
    {
        id = good.id,
        type = kind,
        clientId = good.clientId,
        gold = good.reward!.gold,
        chestId = (int)good.reward.chest,
        price = good.price.gems,
        data = Cargoes.Of(turn.economy, good.reward),
        bonus = [],
    };

    private static FairDataTO.CampaignTO ShowCampaign(Good good) => new() { id = good.id, clientId = good.clientId, data = [], bonus = [] };

    /// <summary>
    /// Shows only the first currency of the price, because the client's object has room for one.
    /// </summary>
    private static FairDataTO.DailySaleTO.DailySaleItemTO ShowSlot(Turn turn, Good good) => new()
    {
        slotId = good.id,
        cost = new CostTO { currency = Money.Of(good.price).Select(part => new CurrencyTO(part.currency, part.count)).FirstOrDefault() },
        isPurchased = good.isSold,
        data = Cargoes.Of(turn.economy, good.reward!),
    };

    private static FairDataTO.EventPassTO ShowPass(Good good) => new()
    {
        id = (int)good.id,
        challengeId = ChallengesTO.BattlePass,
        clientId = good.clientId,
        count = good.levels,
        priceGems = good.price.gems,
    };

    /// <summary>
    /// Like ShowPass, sells levels of the pass for gems; count is the number of levels.
    /// </summary>
    private static FairDataTO.ChallengeLevelTO ShowLevel(Good good) => new()
    {
        id = good.id,
        challengeId = ChallengesTO.BattlePass,
        clientId = good.clientId,
        count = good.levels,
        priceGems = good.price.gems,
    };
}
