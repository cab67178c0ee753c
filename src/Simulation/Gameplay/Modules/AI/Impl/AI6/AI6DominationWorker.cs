using VL2.Database;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Keeps more units in the buildings that the match is about, the more of them the enemy has.</summary>
public sealed class AI6DominationWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
    : AI6Worker(ai, difficulty, player, mapState)
{
    /// <summary>The largest part of the units inside that stays at home.</summary>
    private const float LargestGarrison = 2f / 3;

    protected override int CalculateFreeUnits(AI6Ranker ranker)
    {
        var totalFreeUnits = base.CalculateFreeUnits(ranker);
        var (total, _, enemy) = Objectives.CountDominationPoints(player);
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
