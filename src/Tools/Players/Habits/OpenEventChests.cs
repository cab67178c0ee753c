using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Opens the chests that victories have filled in events. In the evening, buys another one if there are gems to spare.</summary>
internal sealed class OpenEventChests : Habit
{
    private const int SpareGems = 200;

    public override void Follow(Player player)
    {
        foreach (var occurrence in player.GetEvents().Where(occurrence => occurrence.rules.chest != null).ToArray())
        {
            var number = occurrence.rules.number;
            if (player.person.ReadProgress(occurrence).chestVictories >= occurrence.rules.chest!.victories)
                player.Take(player.FindEvent(number)!.chest!, Calls.Events.OpenChest, new TakeChallengeAllCargoTO { challengeId = number });
            if (player.isEvening && player.FindEvent(number)!.chestForSale is { } chest && player.CanSpare(chest, gold: 0, SpareGems))
                player.Buy(chest);
        }
    }
}
