using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Ranks attacks on domination points higher than usual. The more of these points one side holds, the higher the attacks rank.</summary>
public sealed class AI6DominationRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) : AI6Ranker(difficulty, mapState)
{
    private const float MinBonus = 0.2f;

    /// <summary>The bonus of domination points, as a share of their rank.</summary>
    private float bonus;

    public override void Update(Player player)
    {
        var (total, own, enemy) = ObjectiveProgress.CountDominationPoints(player);
        var most = int.Max(own, enemy);
        bonus = (float)(int.Abs(own - enemy) + most) / (total - most) + MinBonus;
        base.Update(player);
    }

    public override Rank? GetAttackRank(Player player, PointInfo point)
        => base.GetAttackRank(player, point) is not { } attack ? null
        : point.isDominationPoint ? attack with { rank = attack.rank + MathF.Abs(attack.rank) * bonus }
        : attack;

    /// <summary>Domination points count as nearer to the front than other buildings in the same place.</summary>
    public override Rank? GetRelocationRank(Player player, PointInfo point)
    {
        if (!point.isDominationPoint) return base.GetRelocationRank(player, point);
        var nearest = Distances.GetMinDistanceToEnemyPoints(point, player);
        return CreateRelocationRank(player, point, nearest, radius: Distances.GetAvgDistanceToEnemyPoints(point, player));
    }
}

/// <summary>The more domination points the enemies hold, the more units stay in the player's own.</summary>
public sealed class AI6DominationWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
    : AI6Worker(ai, difficulty, player, mapState)
{
    /// <summary>The share of its units that a domination point keeps if enemies hold all the others.</summary>
    private const float LargestGarrison = 2f / 3;

    protected override int CalculateFreeUnits(AI6Ranker ranker)
    {
        var totalFreeUnits = base.CalculateFreeUnits(ranker);
        var (total, _, enemy) = ObjectiveProgress.CountDominationPoints(player);
        var garrison = (float)enemy / int.Max(total - 1, 1) * LargestGarrison;
        foreach (var point in player.battle.gameplay.points)
        {
            if (!point.isDominationPoint || point.owner != player) continue;
            var staying = garrison * mapState.GetPointState(point).availableUnits;
            freeUnits[point] = (int)float.Max(freeUnits[point] - staying, 0);
        }
        return totalFreeUnits;
    }
}
