using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Uses the free spin of the daily wheel, and takes the prize.</summary>
internal sealed class SpinRoulette : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        if (player.person.today.roulette.isTaken) return;
        var won = player.Call(Calls.Shop.SpinRoulette).index;
        player.Take([player.Call(Calls.Shop.BeginRoulette).cargoes![won]], Calls.Shop.EndRoulette, new IdTO { id = won });
    }
}
