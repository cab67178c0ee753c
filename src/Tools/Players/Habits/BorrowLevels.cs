using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Borrows levels for the favourite hero if that is free.</summary>
internal sealed class BorrowLevels : Habit
{
    public override void Follow(Player player)
    {
        if (player.heroes.FirstOrDefault() is not { } favourite) return;
        var opponent = player.Call(Calls.Matches.GetOpponentStrength, new OpponentInfoTO { heroId = favourite.clientId });
        if (opponent is { raiseLevel: > 0, cost: [] })
            player.Do(Calls.Matches.BorrowLevels, new BuyRaiseBattleHeroTO { heroId = favourite.clientId });
    }
}
