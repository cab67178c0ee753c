using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>How far a quest is.</summary>
internal static class QuestState
{
    public static bool IsComplete(this QuestsResponseTO.QuestTO quest) => quest.progress >= quest.maxProgress;

    /// <summary>Whether its reward waits.</summary>
    public static bool IsReady(this QuestsResponseTO.QuestTO quest) => quest.IsComplete() && !quest.rewarded;

    /// <summary>What can be taken comes first, then what is nearest to it, and last what was taken.</summary>
    public static IEnumerable<QuestsResponseTO.QuestTO> Sort(this IEnumerable<QuestsResponseTO.QuestTO> quests)
        => quests.OrderBy(quest => quest.rewarded).ThenByDescending(IsReady).ThenByDescending(GetShare);

    /// <summary>How much of the quest is done, from 0 to 1.</summary>
    public static float GetShare(this QuestsResponseTO.QuestTO quest) => quest.progress / (float)int.Max(1, quest.maxProgress);
}
