using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>How many units are needed where they are.</summary>
public partial class AI6Worker
{
    /// <summary>So many more than needed stay in a building that is under attack.</summary>
    private const int Margin = 5;

    /// <summary>How many each building can spare, by its index.</summary>
    protected readonly int[] freeUnits = new int[mapState.count];

    /// <returns>All that can be spared.</returns>
    protected virtual int CalculateFreeUnits(AI6Ranker ranker)
    {
        foreach (var point in points) freeUnits[point.index] = point.owner == player ? CountFree(ranker, point) : 0;
        foreach (var rank in ranker.attackRanks)
            if (rank.type == RankType.Defense && rank.point.owner == player) freeUnits[rank.point.index] = CountFreeUnderAttack(rank);
        return freeUnits.Sum();
    }

    /// <summary>Some may have to stay in case the enemy strikes back.</summary>
    private int CountFree(AI6Ranker ranker, PointInfo point)
    {
        var available = (int)mapState.GetPointState(point).availableUnits;
        if (shared.reserveUnitsForCounterAttackFactor <= 0) return available;
        var reserve = MathF.Ceiling(shared.reserveUnitsForCounterAttackFactor * ranker.GetPossibleCounterAttack(player, point));
        return int.Max(available - (int)reserve, 0);
    }

    private int CountFreeUnderAttack(in Rank defense)
    {
        var state = mapState.GetPointState(defense.point);
        var surplus = -(state.defenderUnitsOnTheWay + defense.need);
        return int.Clamp(surplus - Margin, 0, (int)state.availableUnits);
    }
}
