using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>The closer the players are to victory and the more their scores differ, the higher attacks on the hill rank.</summary>
public sealed class AI6KingOfTheHillRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) : AI6Ranker(difficulty, mapState)
{
    private const float BonusPerPoint = 200;

    public override Rank? GetAttackRank(Player player, PointInfo point)
        => base.GetAttackRank(player, point) is not { } attack ? null
        : point.isKingOfTheHillPoint ? attack with { rank = float.Max(attack.rank, 0) + GetBonus(player) }
        : attack;

    /// <summary>Ignores the enemies around the hill. Otherwise all players could wait until they can hold it, and nobody would attack.</summary>
    protected override float GetCounterAttackToAwait(Player player, PointInfo point)
        => point.isKingOfTheHillPoint ? 0 : base.GetCounterAttackToAwait(player, point);

    private static float GetBonus(Player player)
    {
        ObjectiveProgress.GetKingOfTheHillPointStats(player, out var progress, out var minEnemyScore);
        return progress * BonusPerPoint * MathF.Abs(player.kingOfTheHillScore - minEnemyScore);
    }
}

/// <summary>Attacks or defends the hill even with too few units when the difference between the scores is large.</summary>
public sealed class AI6KingOfTheHillWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
    : AI6Worker(ai, difficulty, player, mapState)
{
    private const float LargeLead = 0.5f;

    protected override bool ShouldAttackOrDefend(in Rank rank, int unitsDeficit) => base.ShouldAttackOrDefend(rank, unitsDeficit)
        || (rank.point.isKingOfTheHillPoint && unitsDeficit < rank.need / 3 && IsSomebodyFarAhead());

    private bool IsSomebodyFarAhead()
    {
        var own = player.kingOfTheHillScore;
        ObjectiveProgress.GetKingOfTheHillPointStats(player, out _, out var minEnemyScore);
        return MathF.Abs(own - minEnemyScore) / float.Min(own, minEnemyScore) >= LargeLead;
    }
}
