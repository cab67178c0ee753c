using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes the rewards of all that is done. Nobody changes a quest, since all get done in time.</summary>
internal sealed class TakeQuests : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var quest in player.Call(Calls.Quests.Get, new QuestsRequestTO()).quests!)
            if (!quest.rewarded && quest.progress >= quest.maxProgress) player.Do(Calls.Quests.Take, new IdTO { id = quest.id });

        var tasks = Look(player);
        foreach (var task in (MetaQuestsTO.MetaQuestTO[])[.. tasks.dailyQuests!, .. tasks.weeklyQuests!, .. tasks.achievements!])
            if (!task.rewarded && task.progress >= task.maxProgress)
                player.Do(Calls.Quests.TakeTask, new MetaQuestClaimRewardTO { id = (int)task.id, type = task.type });

        tasks = Look(player);
        Walk(player, tasks.dailyGloryPath!, tasks.dailyTokens, MetaQuestType.DAILY);
        Walk(player, tasks.weeklyGloryPath!, tasks.weeklyTokens, MetaQuestType.WEEKLY);
    }

    private static MetaQuestsTO Look(Player player)
        => player.Call(Calls.Quests.GetTasks, new MetaQuestRequestTO { requestMask = (int)MetaQuestsRequestMask.Full });

    private static void Walk(Player player, MetaQuestsTO.GloryPathStepTO[] road, int tokens, MetaQuestType type)
    {
        foreach (var (index, step) in road.Index())
            if (!step.claimed && tokens >= step.tokens)
                player.Do(Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = index, type = type });
    }
}
