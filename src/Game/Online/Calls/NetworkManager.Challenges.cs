/*
 * Sends the requests about challenges and the rewards of their steps. A method packs its arguments
 * into a transfer object and passes it to Call with an entry of Calls.Events that selects the
 * request. Nothing is returned directly: the answer reaches the caller only through the optional
 * callback.
 */
using VL2.ServerApi;

namespace VL2.Online;

// Events with steps to climb, and their rewards.
public sealed partial class NetworkManager
{
    public static void GetChallengesData(Action<ResponseData<ChallengesResponseTO>>? callback = null)
        => Call(Calls.Events.GetChallenges, callback);

    /// <summary>
    /// Takes several steps in one request, with a single pass flag for them all: the indexes 2 and
    /// 3 with withPass true claim both steps with the pass.
    /// </summary>
    public static void TakeChallengeStep(int challengeId, int[] index, bool withPass,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeStep,
            new TakeChallengeStepCargoTO { challengeId = challengeId, stepIndex = index, pass = withPass }, callback);

    public static void TakeChallengeAll(int challengeId, Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    public static void TakeChallengeGraph(int challengeId, int nodeId,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeNode,
            new TakeChallengeGraphCargoTO { challengeId = challengeId, nodeId = nodeId }, callback);

    /// <summary>
    /// Sends the same kind of object as TakeChallengeAll, so only the entry of Calls.Events tells
    /// the two requests apart.
    /// </summary>
    public static void GetPreviousSeasonReward(int challengeId,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call(Calls.Events.TakeRestOfSeason,
            new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    public static void ResetHeroChallenge(int challengeId, int heroId,
        Action<ResponseData<ResetHeroChallengeResponseTO>>? callback = null)
        => Call(Calls.Events.ResetHero,
            new ResetHeroChallengeTO { challengeId = challengeId, heroId = heroId }, callback);

    public static void BuyVictoryHeroChallenge(int challengeId, int heroId,
        Action<ResponseData<BuyVictoryHeroChallengeResponseTO>>? callback = null)
        => Call(Calls.Events.BuyVictory,
            new BuyVictoryHeroChallengeTO { challengeId = challengeId, heroId = heroId }, callback);

    /// <summary>
    /// The group goes out as id and the item as index. All three arguments are ints, so the
    /// compiler won't notice a swapped pair.
    /// </summary>
    public static void TakeCustomRulesStep(int groupId, int itemIndex, int dropIndex,
        Action<ResponseData<CustomRulesTakeRewardResponseTO>>? callback = null)
        => Call(Calls.Events.TakeFromRules,
            new CustomRulesTakeRewardTO { id = groupId, index = itemIndex, dropIndex = dropIndex }, callback);
}
