using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes the rewards of all completed quests. Never replaces a quest, because unfinished quests can be completed on later days.</summary>
internal sealed class TakeQuestRewards : Habit
{
    public override FeatureId? feature => FeatureId.Quests;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var quest in GetQuests(player))
            if (!quest.rewarded && quest.progress >= quest.maxProgress)
                player.Take(GetQuests(player).First(now => now.id == quest.id).things, Calls.Quests.Take, new IdTO { id = quest.id });

        foreach (var task in GetTasks(player))
            if (!task.rewarded && task.progress >= task.maxProgress)
                player.Take(GetTasks(player).First(now => (now.id, now.type) == (task.id, task.type)).rewards!, Calls.Quests.TakeTask,
                    new MetaQuestClaimRewardTO { id = (int)task.id, type = task.type });

        Walk(player, MetaQuestType.DAILY, tasks => (tasks.dailyGloryPath!, tasks.dailyTokens));
        Walk(player, MetaQuestType.WEEKLY, tasks => (tasks.weeklyGloryPath!, tasks.weeklyTokens));
    }

    // Quests are read again before each reward is taken, because earlier rewards can turn a later one into gold.

    private static QuestsResponseTO.QuestTO[] GetQuests(Player player) => player.Call(Calls.Quests.Get, new QuestsRequestTO()).quests!;

    private static MetaQuestsTO.MetaQuestTO[] GetTasks(Player player)
    {
        var tasks = Look(player);
        return [.. tasks.dailyQuests!, .. tasks.weeklyQuests!, .. tasks.achievements!];
    }

    private static MetaQuestsTO Look(Player player)
        => player.Call(Calls.Quests.GetTasks, new MetaQuestRequestTO { requestMask = (int)MetaQuestsRequestMask.Full });

    private static void Walk(Player player, MetaQuestType type, Func<MetaQuestsTO, (MetaQuestsTO.GloryPathStepTO[] road, int tokens)> find)
    {
        while (true)
        {
            var (road, tokens) = find(Look(player));
            var next = Array.FindIndex(road, step => !step.claimed && tokens >= step.tokens);
            if (next < 0) return;
            player.Take(road[next].things, Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = next, type = type });
        }
    }
}
