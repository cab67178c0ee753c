using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Tools.Players.Habits;

/// <summary>Takes the rewards of the quests in events with a wheel, and spins the wheel with the tokens. One spin per day is free.</summary>
internal sealed class SpinWheel : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var occurrence in player.GetEvents().Where(occurrence => occurrence.rules.wheel != null).ToArray())
        {
            var fair = player.FindEvent(occurrence.rules.number)!;
            foreach (var quest in fair.quests!.Where(quest => !quest.rewarded && quest.progress >= quest.maxProgress))
                player.Take(quest.rewards!, Calls.Events.TakeQuest,
                    new LiveActivityQuestClaimRewardTO { liveActivityId = fair.id, questId = quest.id });
            if (occurrence.GetPhase(player.person.today.number) == ChallengePhase.Active && HasFreeTurn(player))
                player.Spin(GetFields(fair), Calls.Events.SpinForFree, new VideoRouletteRequestTO { liveActivityId = fair.id });
            Turn(player, fair);
        }
    }

    /// <summary>Whether today's free spin is left.</summary>
    private static bool HasFreeTurn(Player player) => !player.person.today.freeUses.ContainsKey(player.economy.freeUses.Find(FreeUse.Wheel).codes[0]);

    private static CargoTO?[] GetFields(ChallengeItemTO fair) => [.. fair.wheel!.rewards!.Select(field => field.cargo)];

    /// <summary>Spins the wheel as long as there are enough tokens.</summary>
    private static void Turn(Player player, ChallengeItemTO fair)
    {
        foreach (var price in fair.wheel!.price!.OrderByDescending(price => price.count))
            while (player.GetBalance(Currency.LiveActivityToken) >= price.costTO!.currency.count)
                player.Spin(GetFields(player.FindEvent(fair.id)!), Calls.Events.Spin,
                    new SpinRouletteRequestTO { liveActivityId = fair.id, spinAmount = price.count });
    }
}
