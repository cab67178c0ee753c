using VL2.Database;
using VL2.Gameplay.Summary;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Matches;

/// <summary>Calculates what the level of the player's hero has changed in a match.</summary>
public static class HeroLevelEffect
{
    /// <summary>
    /// Returns how many enemies the player's attacks have beaten because the hero is above level 1. Only soldiers in the buildings of other players
    /// count, because the level doesn't change how many neutral ones fall, nor what towers and cards do.
    /// </summary>
    public static int CountEnemies(PlayedMatch match, HeroesGameplayParameters parameters)
    {
        if (match.me is not { } me) return 0;
        var lowest = match.players.Min(player => player.heroLevel);
        var beaten = me.values.Get(Key.UnitsKilledByPlayerAttack) - me.values.Get(Key.NeutralUnitsKilled);
        var growth = match.players.Where(player => player != me && !match.ArePartners(player, me)).Select(GetGrowth).DefaultIfEmpty(1).Min();
        return (int)MathF.Round(beaten * (1 - 1 / growth));

        // levels count from the lowest hero in the match, so a higher level either strengthens the player's army or takes away an enemy's advantage
        float GetGrowth(PlayedMatch.Player enemy)
            => GetFactor(me.heroLevel - lowest) / GetFactor(enemy.heroLevel - lowest) * GetFactor(enemy.heroLevel - 1);

        float GetFactor(int levels) => parameters.GetItem(levels).factor;
    }
}
