using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Where a match is about some buildings, these are worth more, and most of all when one side holds most of them.</summary>
public sealed class AI6DominationRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) : AI6Ranker(difficulty, mapState)
{
    private const float LeastBonus = 0.2f;

    /// <summary>The part of its rank that such a building gets in addition.</summary>
    private float bonus;

    public override void Update(Player player)
    {
        var (total, own, enemy) = Objectives.CountDominationPoints(player);
        var most = int.Max(own, enemy);
        bonus = (float)(int.Abs(own - enemy) + most) / (total - most) + LeastBonus;
        base.Update(player);
    }

    public override Rank? GetAttackRank(Player player, PointInfo point)
        => base.GetAttackRank(player, point) is not { } attack ? null
        : point.isDominationPoint ? attack with { rank = attack.rank + MathF.Abs(attack.rank) * bonus }
        : attack;

    /// <summary>Buildings that the match is about count as nearer to the front than others.</summary>
    public override Rank? GetRelocationRank(Player player, PointInfo point)
    {
        if (!point.isDominationPoint) return base.GetRelocationRank(player, point);
        var nearest = Distances.GetMinDistanceToEnemyPoints(point, player);
        return CreateRelocationRank(player, point, nearest, radius: Distances.GetAvgDistanceToEnemyPoints(point, player));
    }
}
