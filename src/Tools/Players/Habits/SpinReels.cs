using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Spins the reels of an event's slot machine as long as there are enough tokens.</summary>
internal sealed class SpinReels : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var occurrence in player.GetEvents().Where(occurrence => occurrence.rules.reels != null).ToArray())
            while (player.person.eventTokens.GetValueOrDefault(occurrence.rules.number) >= occurrence.rules.reels!.tokens)
                player.Do(Calls.Events.SpinReels, new IdTO { id = occurrence.rules.number });
    }
}
