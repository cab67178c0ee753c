using Stage.Windows;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Something that is asked of the player, whoever asks for it.</summary>
/// <param name="take">Takes the rewards, which fly from the given part.</param>
/// <param name="change">Offers another quest in its place; null where there is no choice.</param>
/// <param name="steps">How many steps a deed has; 0 for all else.</param>
/// <param name="stepsDone">How many of them the player has done.</param>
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
            () => WindowSystem.Show<QuestReplaceScreen>(screen => screen.OnParametersPass(quest)));

    /// <summary>The points that a quest brings for the season's pass; none if the player doesn't know the season yet.</summary>
    private static IEnumerable<CargoTO> GetPoints(QuestTO quest)
        => quest.questPoints > 0 && FeaturesManager.IsAvailable(FeatureId.Season)
        ? [CraftManager.MakeCargo(GiftType.ChallengePoint, ChallengesTO.BattlePass, quest.questPoints)] : [];

    /// <summary>What leads along the road of the day; nothing before the player knows that.</summary>
    private static IEnumerable<CargoTO> GetTokens(QuestTO quest)
        => quest.dailyTokens > 0 && SocialUtils.player.knowsDeeds
        ? [CraftManager.MakeCargo(GiftType.MetaQuestDailyTokens, 0, quest.dailyTokens)] : [];

    /// <summary>
    /// Makes a quest of a task, since both count the same and look the same. The numbers of tasks are below those of all quests, so that each is
    /// remembered by itself.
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
