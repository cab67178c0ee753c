using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>What the shop has today for what the player has earned.</summary>
public static class ShopCalls
{
    // The kinds of products that the game shows side by side.
    private const int GoldPack = 1, ChestItem = 2;

    public static FairDataTO Get(Turn turn)
    {
        var prices = turn.economy.shop.cards;
        var seconds = Calendar.GetSecondsUntil(turn.person.today.number + 1, turn.now);
        var passes = new SeasonPassShelf().GetProducts(turn).ToArray();
        var shop = Blank.Of<FairDataTO>();
        shop.items =
        [
            .. new PackShelf().GetProducts(turn).Where(pack => pack.reward!.CountOf<Gold>() > 0).Select(pack => Show(turn, pack, GoldPack)),
            .. new ChestShelf().GetProducts(turn).Select(chest => Show(turn, chest, ChestItem)),
        ];
        shop.cards = [.. from card in new CardShelf().GetProducts(turn)
                         select new FairDataTO.CardTO { id = card.id, skillId = card.clientId, step = CountBought(turn, card) }];
        shop.souls = [.. from soul in new SoulShelf().GetProducts(turn)
                         select new FairDataTO.SoulTO { id = soul.id, heroId = soul.clientId, step = CountBought(turn, soul) }];
        (shop.cardStepGold, shop.soulStepGold) = (prices.copyGold, prices.soulGold);
        shop.gemsPerGold = turn.economy.shop.gemsPerGold;
        (shop.validSec, shop.rollPrice) = (seconds, prices.change.CountOf<Gems>());
        shop.daily = new FairDataTO.DailySaleTO { endSeconds = seconds, items = [.. new DailyShelf().GetProducts(turn).Select(slot => ShowSlot(turn, slot))] };
        shop.eventPass = [.. passes.SkipLast(1).Select(ShowPass)];
        shop.challengeLevels = [.. passes.TakeLast(1).Select(ShowLevel)];
        shop.campaigns = [.. new CampaignShelf().GetProducts(turn).Where(campaign => !campaign.isSold).Select(ShowCampaign)];
        shop.freePremium = BoonCalls.ShowGift(turn);
        return shop;
    }

    /// <summary>Other cards and souls.</summary>
    public static FairDataTO Change(Turn turn)
    {
        turn.Pay(turn.economy.shop.cards.change);
        turn.Stock();
        return Get(turn);
    }

    public static FairBuyResponseTO Buy(Turn turn, BuyFairTO request) => new() { chests = [turn.Buy(request.id, request.count)] };

    public static FairBuyResponseTO BuyForEvent(Turn turn, BuyFairChallengeTO request)
    {
        var isSoldThere = request.challengeId == ChallengesTO.BattlePass
            || new EventGoodsShelf().GetProducts(turn).Any(goods => goods.id == request.id && goods.clientId == request.challengeId);
        if (!isSoldThere) throw new Refusal(ErrorCode.NOT_FOUND, "This event doesn't sell it");
        return new FairBuyResponseTO { chests = [turn.Buy(request.id)] };
    }

    /// <summary>Exactly as much gold as somebody lacks.</summary>
    public static void BuyGold(Turn turn, BuyFairTO request)
    {
        if (request.count <= 0) throw new Refusal(ErrorCode.VALIDATION, "Nobody can buy less than one piece of gold");
        turn.Pay([new Gems { count = ExactGold.GetGems(request.count, turn.economy.shop.gemsPerGold) }]);
        turn.Grant([new Gold { count = request.count }]);
    }

    private static int CountBought(Turn turn, Product product) => turn.person.today.bought.GetValueOrDefault(product.id);

    private static FairDataTO.ItemTO Show(Turn turn, Product product, int kind) => new()
    {
        id = product.id,
        type = kind,
        clientId = product.clientId,
        gold = product.reward!.CountOf<Gold>(),
        chestId = (int)(product.reward.OfType<Chest>().FirstOrDefault()?.kind ?? ChestKind.None),
        price = product.price.CountOf<Gems>(),
        data = Cargoes.Of(turn.economy, product.reward),
        bonus = [],
    };

    private static FairDataTO.CampaignTO ShowCampaign(Product product) => new() { id = product.id, clientId = product.clientId, data = [], bonus = [] };

    private static FairDataTO.DailySaleTO.DailySaleItemTO ShowSlot(Turn turn, Product product) => new()
    {
        slotId = product.id,
        cost = new CostTO { currency = product.price.Select(part => part.Show().currency).FirstOrDefault() },
        isPurchased = product.isSold,
        data = Cargoes.Of(turn.economy, product.reward!),
    };

    private static FairDataTO.EventPassTO ShowPass(Product product) => new()
    {
        id = (int)product.id,
        challengeId = ChallengesTO.BattlePass,
        clientId = product.clientId,
        count = product.levels,
        priceGems = product.price.CountOf<Gems>(),
    };

    private static FairDataTO.ChallengeLevelTO ShowLevel(Product product) => new()
    {
        id = product.id,
        challengeId = ChallengesTO.BattlePass,
        clientId = product.clientId,
        count = product.levels,
        priceGems = product.price.CountOf<Gems>(),
    };
}
