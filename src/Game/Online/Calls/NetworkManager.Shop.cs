using VL2.ServerApi;

namespace VL2.Online;

// Calls about the shop, the daily prize wheel and promo codes.
public sealed partial class NetworkManager
{
    public static void GetShopFair(Action<ResponseData<FairDataTO>>? callback = null) => Call(Calls.Shop.GetMarket, callback);

    /// <summary>Replaces the cards and souls on sale in the market by others, for a price.</summary>
    public static void RerollShopFair(Action<ResponseData<FairDataTO>>? callback = null) => Call(Calls.Shop.RestockMarket, callback);

    /// <param name="count">How many to buy, for goods of which players can buy several at once.</param>
    /// <param name="others">The ids of the other things included in the price, for offers where players choose several things.</param>
    public static void BuyShopFair(long fairId, Action<ResponseData<FairBuyResponseTO>>? callback = null, int count = 0, long[]? others = null)
        => Call(Calls.Shop.Buy, new BuyFairTO { id = fairId, count = count, others = others }, callback);

    /// <summary>Buys something that an event sells.</summary>
    public static void BuyShopFairChallenge(long fairId, long challengeId,
        Action<ResponseData<FairBuyResponseTO>>? callback = null)
        => Call(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = fairId, challengeId = challengeId }, callback);

    /// <summary>Buys gold for gems.</summary>
    public static void BuyShopGold(int gold, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = gold }, callback);

    /// <summary>Requests the current state of the daily prize wheel.</summary>
    public static void RouletteInit(Action<ResponseData<RouletteResponseTO>>? callback = null) => Call(Calls.Shop.BeginRoulette, callback);

    public static void RouletteSpin(Action<ResponseData<RouletteSpinResponseTO>>? callback = null) => Call(Calls.Shop.SpinRoulette, callback);

    /// <param name="field">The index of the field whose prize the player takes.</param>
    public static void RouletteClose(int field, Action<ResponseData<RouletteCloseResponseTO>>? callback = null)
        => Call(Calls.Shop.EndRoulette, new IdTO { id = field }, callback);

    /// <summary>Starts the countdown of an offer. The response contains all current offers.</summary>
    public static void OfferActivate(int id, Action<ResponseData<OffersTO>>? callback = null)
        => Call(Calls.Shop.ActivateOffer, new OfferActivateTO { id = id }, callback);

    public static void ActivatePromoCode(string promocode, Action<ResponseData<ActivatePromoCodeResponseTO>>? callback = null)
        => Call(Calls.Rewards.RedeemCode, new ActivatePromoCodeRequestTO { value = promocode }, callback);
}
