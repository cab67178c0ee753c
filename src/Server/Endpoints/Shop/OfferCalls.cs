using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.OffersTO;

namespace Server.Endpoints;

/// <summary>What a person is offered for a while. An offer with several steps is a group of records, one for each.</summary>
public static class OfferCalls
{
    /// <summary>Somebody looks at an offer for the first time.</summary>
    public static OffersTO Activate(Turn turn, OfferActivateTO request)
    {
        var offer = OfferShelf.FindOffer(turn, request.id);
        var line = turn.GetOffers().FirstOrDefault(entry => entry.offer == offer).line
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "This is no longer offered");
        offer!.Look(turn, line);
        return Show(turn);
    }

    internal static OffersTO Show(Turn turn) => new() { items = [.. GetSteps(turn).Select(entry => Show(turn, entry.offer, entry.line, entry.step))] };

    /// <summary>What is in them, and what it costs.</summary>
    internal static IEnumerable<ShopOfferTO> ShowContents(Turn turn)
        => from entry in GetSteps(turn)
           select new ShopOfferTO
           {
               id = OfferShelf.GetId(entry.offer, entry.step),
               clientId = entry.line.number,
               data = [],
               additional = new() { ui = new() { heroId = entry.offer.hero } },
               items = [.. GetChoices(turn, entry.offer, entry.line, entry.step).Select(product => Show(turn, product, entry.offer.hero))],
           };

    /// <summary>What somebody has no use for isn't one, unless there is nothing else.</summary>
    private static Product[] GetChoices(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var all = OfferShelf.GetProducts(turn, offer, line, step).ToArray();
        var useful = Array.FindAll(all, product => !product.isSold);
        return useful.Length > 0 ? useful : all;
    }

    private static IEnumerable<(OpenOffer offer, Offers.Offer line, int step)> GetSteps(Turn turn)
        => from entry in turn.GetOffers()
           from step in Enumerable.Range(0, entry.line.steps.Length)
           select (entry.offer, entry.line, step);

    private static OfferTO Show(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var choices = GetChoices(turn, offer, line, step);
        var opensByItself = !offer.isSeen && turn.MayShowOffer();
        return new OfferTO
        {
            id = OfferShelf.GetId(offer, step),
            clientId = line.number,
            sec = offer.isSeen || line.hours == 0 ? (int)((offer.until - turn.now) / 1000) : -1,
            activated = offer.isSeen,
            weight = -Array.IndexOf(turn.economy.offers.all, line),
            isFree = line.steps[step].price.All(part => part.count == 0),
            purchasable = step == offer.bought && Array.Exists(choices, choice => !choice.isSold),
            purchaseCount = step < offer.bought ? 1 : 0,
            maxPurchaseCount = 1,
            groupId = line.steps.Length > 1 ? offer.id : 0,
            sequenceIndex = step,
            triggerMask = (long)(line.occasion == Offers.Occasion.HeroLevel ? OfferTriggerMask.HeroLevelUp : OfferTriggerMask.Login | OfferTriggerMask.MatchVictory),
            groupItemType = (long)(choices.Length > 1 ? OfferGroupElementType.ChooseOne : OfferGroupElementType.Common),
            maxIndexesBuyCount = choices.Length > 1 ? 1 : 0,
            customData = opensByItself ? """{"showAuto":true}""" : "",
        };
    }

    private static OfferItemTO Show(Turn turn, Product product, int hero)
    {
        var (gold, gems) = (product.price.CountOf<Gold>(), product.price.CountOf<Gems>());
        return new OfferItemTO
        {
            clientId = product.clientId,
            cargoes = Cargoes.Of(turn.economy, product.reward!, hero),
            priceGold = gems > 0 ? null : gold,
            priceGems = gems > 0 ? gems : null,
            priceGoldOld = gold > 0 ? UsualPrice.Of(turn.economy, product.reward!, Currency.Gold) : null,
            priceGemsOld = gems > 0 ? UsualPrice.Of(turn.economy, product.reward!, Currency.Gems) : null,
            fairId = product.id,
        };
    }
}
