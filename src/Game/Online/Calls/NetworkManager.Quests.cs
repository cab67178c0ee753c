using VL2.ServerApi;

namespace VL2.Online;

// Calls about quests of the day, the week and the season, and about achievements.
public sealed partial class NetworkManager
{
    public static void GetQuestsData(Action<ResponseData<QuestsResponseTO>>? callback = null)
        => Call(Calls.Quests.Get, new QuestsRequestTO(), callback);

    /// <summary>Does the same as <see cref="GetQuestsData"/>, because the server ignores <see cref="QuestsRequestTO.complete"/>.</summary>
    public static void TakeQuestsData(Action<ResponseData<QuestsResponseTO>>? callback = null)
        => Call(Calls.Quests.Get, new QuestsRequestTO { complete = true }, callback);

    public static void TakeQuest(int id, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Quests.Take, new IdTO { id = id }, callback);

    public static void ReplaceQuest(int id, Action<ResponseData<QuestsResponseTO.QuestTO>>? callback = null)
        => Send(Calls.Quests.Replace, new IdTO { id = id }, callback);

    /// <summary>Requests new daily quests. This is the same call as for a single quest, but without an id.</summary>
    public static void RerollAllQuests(Action<ResponseData<QuestsResponseTO>>? callback = null)
        => Send(Calls.Quests.Replace, null, callback);

    public static void RerollQuest(int id, Action<ResponseData<QuestRerollResponseTO>>? callback = null)
        => Call(Calls.Quests.Reroll, new IdTO { id = id }, callback);

    public static void TakeDaily(bool x2, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Quests.TakeDaily, new DailyTakeTO { x2 = x2 }, callback);

    public static void GetMetaQuestData(Action<ResponseData<MetaQuestsTO>>? callback, MetaQuestsRequestMask requestMask)
        => Call(Calls.Quests.GetTasks, new MetaQuestRequestTO { requestMask = (long)requestMask }, callback);

    public static void GetMetaQuestClaimReward(int id, MetaQuestType type,
        Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Quests.TakeTask, new MetaQuestClaimRewardTO { id = id, type = type }, callback);

    /// <summary>Claims the reward for one step on the road of the daily or weekly quests.</summary>
    public static void GetMetaQuestsTrophyRoadData(int step, MetaQuestType type,
        Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = step, type = type }, callback);
}
