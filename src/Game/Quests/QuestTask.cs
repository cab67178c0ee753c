using Stage.Windows;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>A task of any kind: a quest, an achievement, or an event quest.</summary>
/// <param name="take">Takes the rewards, which fly from the given component.</param>
/// <param name="change">Offers to replace the quest; null if it can't be replaced.</param>
/// <param name="steps">The number of levels of an achievement; 0 for other tasks.</param>
/// <param name="stepsDone">The number of completed levels.</param>
internal sealed record QuestTask(QuestTO quest, CargoTO[] rewards, Action<WindowComponent> take, Action? change = null, int steps = 0,
    int stepsDone = 0)
{
    private const int NumbersOfType = 1_000_000;

    public RoadComponent.Reward reward => new(rewards, quest.rewarded, take);

    public static QuestTask[] Find(QuestSlot slot) => slot == QuestSlot.WEEKLY
        ? Array.ConvertAll(MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.WEEKLY), Of)
        : Array.ConvertAll(QuestsManager.GetSeasonQuestsBySlots(slot), Of);

    public static QuestTask Of(MetaQuestsTO.MetaQuestTO task)
        => new(ToQuest(task), task.rewards ?? [], source => MetaQuestsManager.TakeQuest(source, task),
            steps: task.type == MetaQuestType.ACHIEVEMENT ? task.levels : 0, stepsDone: task.currentLevel);

    public static QuestTask Of(QuestTO quest)
        => new(quest, [.. GetPoints(quest), .. quest.things, .. GetTokens(quest)], source => QuestsManager.TakeQuest(source, quest.id),
            GameResourcesManager.IsTooEarly(QuestsManager.GetService().replaceCost) ? null
                : () => WindowSystem.Show<QuestReplaceScreen>(screen => screen.OnParametersPass(quest)));

    /// <summary>The season points for a quest; empty until the season is unlocked.</summary>
    private static IEnumerable<CargoTO> GetPoints(QuestTO quest)
        => quest.questPoints > 0 && FeaturesManager.IsAvailable(FeatureId.Season)
        ? [CraftManager.MakeCargo(GiftType.ChallengePoint, ChallengesTO.BattlePass, quest.questPoints)] : [];

    /// <summary>The tokens for the daily road; empty until the road is unlocked.</summary>
    private static IEnumerable<CargoTO> GetTokens(QuestTO quest)
        => quest.dailyTokens > 0 && SocialUtils.player.knowsAchievements
        ? [CraftManager.MakeCargo(GiftType.MetaQuestDailyTokens, 0, quest.dailyTokens)] : [];

    /// <summary>
    /// Converts a weekly quest or an achievement, so that it can be displayed like an ordinary quest. Its new id differs from the ids of all ordinary
    /// quests.
    /// </summary>
    private static QuestTO ToQuest(MetaQuestsTO.MetaQuestTO task) => new()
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
