using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes what the quests of a fair bring, and turns its wheel for it. One turn a day is free.</summary>
internal sealed class TurnWheel : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var fair in player.Call(Calls.Events.GetLiveActivities, new LiveActivityRequestTO()).liveActivityTOS!.Where(fair => fair.activeTsOffset == 0 && FindWheel(fair) != null))
        {
            foreach (var quest in fair.contents!.Select(content => content.item).OfType<QuestContentItemTO>().SelectMany(content => content.groups!).SelectMany(group => group.items!))
                if (!quest.rewarded && quest.progress >= quest.maxProgress)
                    player.Do(Calls.Events.TakeLiveActivityQuest, new LiveActivityQuestClaimRewardTO { liveActivityId = fair.id, questId = quest.id });
            if (fair.endTsOffset > 0 && HasFreeTurn(player)) player.Do(Calls.Events.SpinFree, new VideoRouletteRequestTO { liveActivityId = fair.id });
            Turn(player, fair);
        }
    }

    /// <summary>Whoever comes back in the evening may have had it.</summary>
    private static bool HasFreeTurn(Player player) => !player.person.today.freeUses.ContainsKey(player.economy.freeUses.Find(FreeUse.Wheel).codes[0]);

    /// <summary>As often as the tokens are enough for.</summary>
    private static void Turn(Player player, LiveActivityTO fair)
    {
        foreach (var price in FindWheel(fair)!.price!.OrderByDescending(price => price.count))
            while (player.GetBalance(Currency.LiveActivityToken) >= price.costTO!.currency.count)
                player.Buy(Calls.Events.Spin, new SpinRouletteRequestTO { liveActivityId = fair.id, spinAmount = price.count });
    }

    private static RouletteLiveActivityContentItem? FindWheel(LiveActivityTO fair) => fair.contents!.Select(content => content.item).OfType<RouletteLiveActivityContentItem>().FirstOrDefault();
}
