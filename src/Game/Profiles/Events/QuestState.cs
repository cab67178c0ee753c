using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The progress of a quest.</summary>
internal static class QuestState
{
    public static bool IsComplete(this QuestsResponseTO.QuestTO quest) => quest.progress >= quest.maxProgress;

    /// <summary>Whether the reward can be taken.</summary>
    public static bool IsReady(this QuestsResponseTO.QuestTO quest) => quest.IsComplete() && !quest.rewarded;

    /// <summary>
    /// Sorts quests: first those whose reward can be claimed, then the unfinished ones, beginning with the most progress, and finally those whose
    /// reward was claimed.
    /// </summary>
    public static IEnumerable<QuestsResponseTO.QuestTO> Sort(this IEnumerable<QuestsResponseTO.QuestTO> quests)
        => quests.OrderBy(quest => quest.rewarded).ThenByDescending(IsReady).ThenByDescending(GetShare);

    /// <summary>The progress from 0 to 1.</summary>
    public static float GetShare(this QuestsResponseTO.QuestTO quest) => quest.progress / (float)int.Max(1, quest.maxProgress);
}
