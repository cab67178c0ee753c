/*
 * Sends the requests about events: claiming steps and quests, buying victories, spinning wheels
 * and reels. The methods keep no state; they copy their arguments into a transfer object, and Call
 * sends it under the chosen entry of Calls.Events. Results arrive only in the optional callback,
 * so code that depends on a reward has to continue there.
 */
using VL2.ServerApi;

namespace VL2.Online;

// Calls about events, their rewards and their prize wheels.
public sealed partial class NetworkManager
{
    public static void GetChallengesData(Action<ResponseData<ChallengesResponseTO>>? callback = null)
        => Call(Calls.Events.GetAll, callback);

    /// <summary>
    /// The array lets one request claim several steps, but withPass covers them all. Steps claimed
    /// with the pass and without it therefore need separate calls.
    /// </summary>
    public static void TakeChallengeStep(int challengeId, int[] index, bool withPass,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeStep,
            new TakeChallengeStepCargoTO { challengeId = challengeId, stepIndex = index, pass = withPass }, callback);

    /// <summary>
    /// Names only the challenge, not the steps, so which rewards are due is left to the server and
    /// read from the response.
    /// </summary>
    public static void TakeChallengeAll(int challengeId, Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    /// <summary>
    /// Addresses a reward by the id of its node, where TakeChallengeStep uses positions; the
    /// response has the same type, so callers can handle both alike.
    /// </summary>
    public static void TakeChallengeGraph(int challengeId, int nodeId,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeGraphReward,
            new TakeChallengeGraphCargoTO { challengeId = challengeId, nodeId = nodeId }, callback);

    /// <summary>Opens the chest that victories have filled in an event.</summary>
    public static void OpenEventChest(int challengeId, Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.OpenChest, new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    /// <summary>
    /// Reuses the object of TakeChallengeAll and OpenEventChest. The entry of Calls.Events alone
    /// decides which of the three things happens.
    /// </summary>
    public static void GetPreviousSeasonReward(int challengeId,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeRestOfSeason,
            new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    /// <summary>
    /// Needs both ids, because the restart concerns one hero within one challenge.
    /// </summary>
    public static void ResetHeroChallenge(int challengeId, int heroId,
        Action<ResponseData<ResetHeroChallengeResponseTO>>? callback = null)
        => Call(Calls.Events.RestartTrials,
            new ResetHeroChallengeTO { challengeId = challengeId, heroId = heroId }, callback);

    public static void BuyVictoryHeroChallenge(int challengeId, int heroId,
        Action<ResponseData<BuyVictoryHeroChallengeResponseTO>>? callback = null)
        => Call(Calls.Events.BuyVictory,
            new BuyVictoryHeroChallengeTO { challengeId = challengeId, heroId = heroId }, callback);

    /// <summary>
    /// The parameter names differ from the fields: groupId is sent as id and itemIndex as index,
    /// while dropIndex keeps its name.
    /// </summary>
    public static void TakeCustomRulesStep(int groupId, int itemIndex, int dropIndex,
        Action<ResponseData<CustomRulesTakeRewardResponseTO>>? callback = null)
        => Call(Calls.Events.TakeFromRules,
            new CustomRulesTakeRewardTO { id = groupId, index = itemIndex, dropIndex = dropIndex }, callback);

    /// <summary>
    /// The event's id and questId are both longs, so a swapped pair would compile; the event's goes
    /// into liveActivityId.
    /// </summary>
    public static void LiveActivityQuestClaimReward(long id, long questId, int rouletteId,
        Action<ResponseData<SpinDropItemResponseListTO>>? callback = null)
        => Call(Calls.Events.TakeQuest,
            new LiveActivityQuestClaimRewardTO { liveActivityId = id, questId = questId, rouletteId = rouletteId }, callback);

    /// <summary>Sets which prizes of a small wheel the player excludes.</summary>
    public static void MiniRouletteConfirm(long liveActivityId, int[] excludedIndexes, Action<ResponseData<MiniRouletteConfirmTO>>? callback = null)
        => Call(Calls.Events.ExcludePrizes,
            new MiniRouletteConfirmRequestTO { liveActivityId = liveActivityId, excludedIndexes = excludedIndexes }, callback);

    /// <summary>
    /// The price type travels as the number of its enum member. Reordering SpinPriceType would thus
    /// change what the server is asked for, without any compile error here.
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

    /// <summary>Spins the wheel of an event for free.</summary>
    public static void SpinLiveActivityRouletteForVideo(int srcId, long idx, bool nv, long liveActivityId, int rouletteId,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
        => Call(Calls.Events.SpinForFree, new VideoRouletteRequestTO
        {
            srcId = srcId,
            idx = idx,
            nv = nv,
            liveActivityId = liveActivityId,
            rouletteId = rouletteId,
        }, callback);

    /// <summary>Spins the reels of the merchant who has come with an event.</summary>
    public static void MerchantsShopRoll(int challengeId, Action<ResponseData<MerchantsShopRollResponseTO>>? callback = null)
        => Call(Calls.Events.SpinReels, new IdTO { id = challengeId }, callback);
}
