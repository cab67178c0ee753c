using VL2.ServerApi;

namespace VL2.Online;

// Quests of the day, the week and the season, and achievements.
public sealed partial class NetworkManager
{
    public static void GetQuestsData(Action<ResponseData<QuestsResponseTO>>? callback = null)
        => Call("v/profile/quest/get", new QuestsRequestTO(), callback);

    /// <summary>Asks for the quests, and takes what is done.</summary>
    public static void TakeQuestsData(Action<ResponseData<QuestsResponseTO>>? callback = null)
        => Call("v/profile/quest/get", new QuestsRequestTO { complete = true }, callback);

    public static void TakeQuest(int id, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call("v/profile/quest/getReward", new IdTO { id = id }, callback);

    public static void ReplaceQuest(int id, Action<ResponseData<QuestsResponseTO.QuestTO>>? callback = null)
        => Call("v/profile/quest/replace", new IdTO { id = id }, callback);

    /// <summary>The same path without a quest means all of them.</summary>
    public static void RerollAllQuests(Action<ResponseData<QuestsResponseTO>>? callback = null)
        => Call("v/profile/quest/replace", null, callback);

    public static void RerollQuest(int id, Action<ResponseData<QuestRerollResponseTO>>? callback = null)
        => Call("v/profile/quest/reroll", new IdTO { id = id }, callback);

    public static void TakeDaily(bool x2, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call("v/profile/quest/rewardDaily", new DailyTakeTO { x2 = x2 }, callback);

    public static void TakeLeagueAward(int[] heroIds, Action<ResponseData<TakeQuestLeagueAwardResponseTO>>? callback = null)
        => Call("v/profile/quest/rewardLeague", new TakeQuestLeagueAwardTO { heroIds = heroIds }, callback);

    public static void GetMetaQuestData(Action<ResponseData<MetaQuestsTO>>? callback, MetaQuestsRequestMask requestMask)
        => Call("v/profile/meta-quest", new MetaQuestRequestTO { requestMask = (long)requestMask }, callback);

    public static void GetMetaQuestClaimReward(int id, MetaQuestType type,
        Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call("v/profile/meta-quest/claim-reward", new MetaQuestClaimRewardTO { id = id, type = type }, callback);

    /// <summary>The chest of one step on the road of the day or the week.</summary>
    public static void GetMetaQuestsTrophyRoadData(int step, MetaQuestType type,
        Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call("v/profile/meta-quest/claim-chest", new MetaQuestClaimChestTO { step = step, type = type }, callback);
}
