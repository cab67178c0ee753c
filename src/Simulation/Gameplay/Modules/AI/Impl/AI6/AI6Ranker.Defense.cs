using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Where to help, and where to wait for the enemy.</summary>
public partial class AI6Ranker
{
    private const int extraUnitsToDefend = 5;

    /// <summary>A building is worth as much to the defender as to the attacker.</summary>
    public Rank? GetDefenseRank(Player player, PointInfo point)
    {
        var state = mapState.GetPointState(point);
        if (state.firstEnemyAttacker is not { } enemy || !CanDefendPoint(player, point, enemy)) return null;
        if (GetAttackRank(enemy, point) is not { } attack) return null;
        var attackers = enemy.strength.GetAttackOn(point) * state.playerUnitsOnTheWay[enemy.index];
        var defenders = point.defence.GetFullDefenseCoefficient() * (state.availableUnits + state.defenderUnitsOnTheWay);
        return new(RankType.Defense, point, attack.rank, (int)MathF.Ceiling(attackers - defenders + extraUnitsToDefend));
    }

    /// <summary>Whether help comes in time, against the time in which the enemy could bring more.</summary>
    private bool CanDefendPoint(Player player, PointInfo point, Player enemy)
    {
        var distance = AI6Shared.GetAvgDistanceToOwnPoints(point, player);
        if (distance == 0) return false;
        var enemyDistance = AI6Shared.GetAvgDistanceToOwnPoints(point, enemy);
        if (enemyDistance == 0) return true;
        var rows = mapState.GetPointState(point).availableUnits / AI6Shared.maxUnitsInOneRow;
        var enemyTime = enemyDistance / enemy.strength.GetUnitsSpeed() + AI6Shared.GetUnitsRowSpawnTime(enemy) * rows;
        return enemyTime / (distance / player.strength.GetUnitsSpeed()) >= difficulty.canDefendPointMinTimeFactor;
    }

    public virtual Rank? GetRelocationRank(Player player, PointInfo point)
    {
        var nearest = AI6Shared.GetMinDistanceToEnemyPoints(point, player);
        var average = AI6Shared.GetAvgDistanceToEnemyPoints(point, player);
        return CreateRelocationRank(player, point, (nearest + average) / 2, (nearest + average) / 2);
    }

    /// <summary>There should be as many as all enemies within the radius together.</summary>
    protected Rank? CreateRelocationRank(Player player, PointInfo point, float rank, float radius)
    {
        if (rank == 0 || radius == 0) return null;
        var state = mapState.GetPointState(point);
        var need = (int)SumEnemies(player, point, radius) - state.defenderUnitsOnTheWay - (int)state.availableUnits;
        return new(RankType.Relocation, point, rank, need);
    }
}
