using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Excludes the most likely prizes from the small wheel, and then spins it for the remaining prizes.</summary>
internal sealed class SpinSmallWheel : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var occurrence in player.GetEvents().Where(occurrence => occurrence.rules.smallWheel != null).ToArray())
        {
            var (number, wheel) = (occurrence.rules.number, occurrence.rules.smallWheel!);
            if (player.person.ReadProgress(occurrence).leftOut.Count == 0)
                player.Do(Calls.Events.ExcludePrizes, new MiniRouletteConfirmRequestTO
                {
                    liveActivityId = number,
                    excludedIndexes = [.. wheel.fields.Index().Where(field => !field.Item.stays).OrderByDescending(field => field.Item.weight)
                        .Take(wheel.exclusions).Select(field => field.Index)],
                });
            while (player.person.eventTokens.GetValueOrDefault(number) >= wheel.tokens
                && player.person.ReadProgress(occurrence).won.Count < wheel.fields.Length - wheel.exclusions)
                player.Spin([.. player.FindEvent(number)!.smallWheel!.items!.Select(field => field.cargo)], Calls.Events.Spin,
                    new SpinRouletteRequestTO { liveActivityId = number, spinAmount = 1 });
        }
    }
}
