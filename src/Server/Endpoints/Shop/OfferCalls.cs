using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.OffersTO;

namespace Server.Endpoints;

/// <summary>The current offers for a player. An offer with several steps is a group of records, one for each step.</summary>
public static class OfferCalls
{
    /// <summary>Called when the player looks at an offer for the first time.</summary>
    public static OffersTO Activate(CallContext context, OfferActivateTO request)
    {
        var offer = OfferShelf.FindOffer(context, request.id);
        var line = context.GetOffers().FirstOrDefault(entry => entry.offer == offer).line
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "This is no longer offered");
        offer!.MarkSeen(context, line);
        return Show(context);
    }

    internal static OffersTO Show(CallContext context)
        => new() { items = [.. OfferShelf.GetSteps(context).Select(entry => Show(context, entry.offer, entry.line, entry.step))] };

    private static OfferTO Show(CallContext context, OpenOffer offer, Offers.Offer line, int step)
    {
        var next = context.FindNextStep(offer, line);
        var (choices, max) = (OfferShelf.GetChoices(context, offer, line, step), line.steps[step].choices);
        var hasClock = (offer.isSeen || line.hours == 0) && offer.until < long.MaxValue;
        var opensByItself = !offer.isSeen && context.MayShowOffer();
        return new OfferTO
        {
            id = OfferShelf.GetId(offer, step),
            clientId = line.number,
            heroId = offer.hero,
            sec = hasClock ? (int)((offer.until - context.now) / 1000) : -1,
            activated = offer.isSeen,
            weight = -Array.IndexOf(context.economy.offers.all, line),
            isFree = line.steps[step].price.All(part => part.count == 0),
            purchasable = step == next && choices.Count(choice => choice.IsForSale(context)) >= max,
            purchaseCount = step < next ? 1 : 0,
            maxPurchaseCount = 1,
            groupId = line.steps.Length > 1 ? offer.id : 0,
            sequenceIndex = step,
            triggerMask = (long)(line.occasion switch
            {
                Offers.Occasion.HeroLevel => OfferTriggerMask.HeroLevelUp,
                Offers.Occasion.BetterGear => OfferTriggerMask.HeroInventoryItemMerge,
                _ => OfferTriggerMask.Login | OfferTriggerMask.MatchVictory,
            }),
            groupItemType = (long)((choices.Length, max) switch
            {
                (1, _) => OfferGroupElementType.Common,
                (_, 1) => OfferGroupElementType.ChooseOne,
                _ => OfferGroupElementType.ChooseMany,
            }),
            maxIndexesBuyCount = choices.Length > 1 ? max : 0,
            customData = opensByItself ? """{"showAuto":true}""" : "",
        };
    }
}
