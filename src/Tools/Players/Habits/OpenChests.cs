using VL2.ServerApi;

namespace Tools.Players.Habits;

internal sealed class OpenChests : Habit
{
    public override void Follow(Player player)
    {
        if (player.person.chests.Count > 0) player.Do(Calls.Rewards.OpenAllCargoes);
    }
}
