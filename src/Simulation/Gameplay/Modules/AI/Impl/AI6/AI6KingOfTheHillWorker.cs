using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Attacks the hill even with too few units when somebody is far ahead: nobody can wait any longer then.</summary>
public sealed class AI6KingOfTheHillWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
    : AI6Worker(ai, difficulty, player, mapState)
{
    private const float LargeLead = 0.5f;

    protected override bool ShouldAttackOrDefend(in Rank rank, int unitsDeficit) => base.ShouldAttackOrDefend(rank, unitsDeficit)
        || (rank.point.isKingOfTheHillPoint && unitsDeficit < rank.need / 3 && IsSomebodyFarAhead());

    private bool IsSomebodyFarAhead()
    {
        var own = player.kingOfTheHillScore;
        Objectives.GetKingOfTheHillPointStats(player, out _, out var minEnemyScore);
        return MathF.Abs(own - minEnemyScore) / float.Min(own, minEnemyScore) >= LargeLead;
    }
}
