using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Spins the daily wheel while that is free, and takes the prize.</summary>
internal sealed class TurnRoulette : Habit
{
    public override void Follow(Player player)
    {
        if (player.person.today.roulette.isTaken) return;
        var won = player.Call(Calls.Shop.SpinRoulette).index;
        player.Take([player.Call(Calls.Shop.BeginRoulette).cargoes![won]], Calls.Shop.EndRoulette, new IdTO { id = won });
    }
}
