/*
 * Turns each action in an event into one request: a method copies its arguments into a transfer
 * object, if it has any, and passes that with an endpoint from Calls.Events to Call. Nothing is
 * checked or stored here, so ids and amounts go out as given. The methods return nothing, so a
 * caller that needs the outcome must pass a callback.
 */
using VL2.ServerApi;

namespace VL2.Online;

// Events of a few days, with quests and wheels of fortune.
public sealed partial class NetworkManager
{
    /// <summary>
    /// The first id is that of the event, not of the quest; both are longs, so the compiler won't
    /// notice if they are swapped.
    /// </summary>
    public static void LiveActivityQuestClaimReward(long id, long questId, int rouletteId,
        Action<ResponseData<SpinDropItemResponseListTO>>? callback = null)
        => Call(Calls.Events.TakeLiveActivityQuest,
            new LiveActivityQuestClaimRewardTO { liveActivityId = id, questId = questId, rouletteId = rouletteId }, callback);

    /// <summary>These prizes of a small wheel the player can do without.</summary>
    public static void MiniRouletteConfirm(long liveActivityId, int[] excludedIndexes, Action<ResponseData<MiniRouletteConfirmTO>>? callback = null)
        => Call(Calls.Events.ConfirmMiniRoulette,
            new MiniRouletteConfirmRequestTO { liveActivityId = liveActivityId, excludedIndexes = excludedIndexes }, callback);

    /// <summary>
    /// The price type travels as its number, so renumbering or reordering SpinPriceType changes
    /// what is requested. One request covers the whole spinAmount.
    /// </summary>
    public static void SpinLiveActivityRoulette(long liveActivityId, int rouletteId, int spinAmount, SpinPriceType priceType,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
        => Call(Calls.Events.Spin, new SpinRouletteRequestTO
        {
            liveActivityId = liveActivityId,
            rouletteId = rouletteId,
            spinAmount = spinAmount,
            spinTypeOrdinal = (int)priceType,
        }, callback);

    /// <summary>One of the free spins.</summary>
    public static void SpinLiveActivityRouletteForVideo(int srcId, long idx, bool nv, long liveActivityId, int rouletteId,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
        => Call(Calls.Events.SpinFree, new VideoRouletteRequestTO
        {
            srcId = srcId,
            idx = idx,
            nv = nv,
            liveActivityId = liveActivityId,
            rouletteId = rouletteId,
        }, callback);

    public static void RouletteInit(Action<ResponseData<RouletteResponseTO>>? callback = null)
        => Call(Calls.Events.BeginRoulette, callback);

    public static void RouletteSpin(Action<ResponseData<RouletteSpinResponseTO>>? callback = null)
        => Call(Calls.Events.SpinRoulette, callback);

    /// <summary>
    /// Sends no field index, unlike the overload that takes one and calls Calls.Shop.EndRoulette.
    /// </summary>
    public static void RouletteClose(Action<ResponseData<RouletteCloseResponseTO>>? callback = null)
        => Call(Calls.Events.EndRoulette, callback);
}
