using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Turns the wheel of the day as long as that is free, and takes what comes.</summary>
internal sealed class TurnRoulette : Habit
{
    public override void Follow(Player player)
    {
        if (player.person.today.roulette.isTaken) return;
        var won = player.Call(Calls.Shop.SpinRoulette).index;
        player.Take([player.Call(Calls.Shop.BeginRoulette).cargoes![won]], Calls.Shop.EndRoulette, new IdTO { id = won });
    }
}
