using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Estimates how many units could reach a building from its surroundings.</summary>
public sealed class AI6NearbyUnits(AI6ComplexityInfo difficulty, AI6MapState mapState)
{
    /// <summary>The number of enemy units that are near enough to attack the building.</summary>
    /// <inheritdoc cref="AI6MapState.SumEnemies"/>
    public float GetPossibleCounterAttack(Player player, PointInfo point, bool onlyPeople = false)
    {
        var radius = (Distances.GetMinDistanceToOwnPoints(point, player) + Distances.GetAvgDistanceToOwnPoints(point, player)) / 2;
        return mapState.SumEnemies(player, point, radius * difficulty.counterAttackScanRadiusFactor, onlyPeople);
    }

    /// <summary>How many units the owner could bring from other buildings within this time.</summary>
    public float GetPossibleHelp(PointInfo point, float time)
    {
        var (owner, state) = (point.owner, mapState.GetPointState(point));
        var distance = Distances.GetAvgDistanceToOwnPoints(point, owner);
        if (distance == 0) return 0;
        var help = (time - distance / owner.strength.GetUnitsSpeed()) * AI6Shared.maxUnitsInOneRow / AI6Shared.GetUnitsRowSpawnTime(owner);
        return help < 0 ? 0 : float.Min(help, owner.values.army.currentUnitsCount - state.availableUnits - state.defenderUnitsOnTheWay);
    }

    /// <summary>Whether the player's units can reach the building soon enough, compared with the enemy's units.</summary>
    public bool CanDefendPoint(Player player, PointInfo point, Player enemy)
    {
        var distance = Distances.GetAvgDistanceToOwnPoints(point, player);
        if (distance == 0) return false;
        var enemyDistance = Distances.GetAvgDistanceToOwnPoints(point, enemy);
        if (enemyDistance == 0) return true;
        var rows = mapState.GetPointState(point).availableUnits / AI6Shared.maxUnitsInOneRow;
        var enemyTime = enemyDistance / enemy.strength.GetUnitsSpeed() + AI6Shared.GetUnitsRowSpawnTime(enemy) * rows;
        return enemyTime / (distance / player.strength.GetUnitsSpeed()) >= difficulty.canDefendPointMinTimeFactor;
    }
}
