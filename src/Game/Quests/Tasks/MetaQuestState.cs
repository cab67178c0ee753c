using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace VL2.Quests;

internal static class MetaQuestState
{
    private const int NumbersOfType = 1_000_000;

    /// <summary>
    /// Tasks are quests, too: they count the same and look the same. Their numbers are below those of all quests, so that each is remembered
    /// by itself.
    /// </summary>
    public static QuestsResponseTO.QuestTO ToQuest(this MetaQuestTO task) => new()
    {
        id = -NumbersOfType * (int)task.type - (int)task.id,
        clientId = task.clientId,
        placeIndex = task.placeIndex,
        rewarded = task.rewarded,
        progress = int.Min(task.progress, task.maxProgress),
        maxProgress = task.maxProgress,
        heroId = task.heroId,
    };
}
