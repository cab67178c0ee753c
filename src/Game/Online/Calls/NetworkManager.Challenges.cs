using VL2.ServerApi;

namespace VL2.Online;

// Events with steps to climb, and their rewards.
public sealed partial class NetworkManager
{
    public static void GetChallengesData(Action<ResponseData<ChallengesResponseTO>>? callback = null)
        => Call("v/profile/challenge/get", null, callback);

    public static void TakeChallengeStep(int challengeId, int[] index, bool withPass,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call("v/profile/challenge/reward",
            new TakeChallengeStepCargoTO { challengeId = challengeId, stepIndex = index, pass = withPass }, callback);

    public static void TakeChallengeAll(int challengeId, Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call("v/profile/challenge/rewardAll", new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    public static void TakeChallengeGraph(int challengeId, int nodeId,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call("v/profile/challenge/rewardGraph",
            new TakeChallengeGraphCargoTO { challengeId = challengeId, nodeId = nodeId }, callback);

    public static void GetPreviousSeasonReward(int challengeId,
        Action<ResponseData<TakeChallengeStepCargoResponseTO>>? callback = null)
        => Call("v/profile/challenge/previousSeason/rewardAll",
            new TakeChallengeAllCargoTO { challengeId = challengeId }, callback);

    public static void ResetHeroChallenge(int challengeId, int heroId,
        Action<ResponseData<ResetHeroChallengeResponseTO>>? callback = null)
        => Call("v/profile/challenge/resetHeroChallenge",
            new ResetHeroChallengeTO { challengeId = challengeId, heroId = heroId }, callback);

    public static void BuyVictoryHeroChallenge(int challengeId, int heroId,
        Action<ResponseData<BuyVictoryHeroChallengeResponseTO>>? callback = null)
        => Call("v/profile/challenge/buyVictoryHeroChallenge",
            new BuyVictoryHeroChallengeTO { challengeId = challengeId, heroId = heroId }, callback);

    public static void GetCustomRules(Action<ResponseData<CustomRulesResponseTO>>? callback = null)
        => Call("v/profile/customRules/get", new GetCustomRulesTO(), callback);

    public static void TakeCustomRulesStep(int groupId, int itemIndex, int dropIndex,
        Action<ResponseData<CustomRulesTakeRewardResponseTO>>? callback = null)
        => Call("v/profile/customRules/reward",
            new CustomRulesTakeRewardTO { id = groupId, index = itemIndex, dropIndex = dropIndex }, callback);
}
