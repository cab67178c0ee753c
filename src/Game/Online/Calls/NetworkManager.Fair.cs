using VL2.ServerApi;

namespace VL2.Online;

// The fair: goods that change, for what the player has earned.
public sealed partial class NetworkManager
{
    public static void GetShopFair(Action<ResponseData<FairDataTO>>? callback = null)
        => Call(Calls.Shop.GetFair, callback);

    /// <summary>Other goods.</summary>
    public static void RerollShopFair(Action<ResponseData<FairDataTO>>? callback = null)
        => Call(Calls.Shop.ChangeFair, callback);

    /// <summary>Without an id by the kind of sale, from whichever place.</summary>
    public static void BuyShopFair(long fairId, Action<ResponseData<FairBuyResponseTO>>? callback = null, int count = 0,
        BuyFairTO.FairBuyType? type = null)
        => Call(Calls.Shop.Buy, new BuyFairTO
        {
            id = fairId,
            count = count,
            fairBuyDetails = new() { fairBuyType = (int?)type, purchaseSource = "shop" },
        }, callback);

    /// <summary>At the fair of an event.</summary>
    public static void BuyShopFairChallenge(long fairId, long challengeId,
        Action<ResponseData<FairBuyResponseTO>>? callback = null)
        => Call(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = fairId, challengeId = challengeId }, callback);
}
