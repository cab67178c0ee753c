using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Moves units from the rear to the front.</summary>
internal sealed class AI6Relocation(AI6 ai, AI6ComplexityInfo difficulty, AI6FreeUnits freeUnits)
{
    private const int MinPoints = 3;

    /// <summary>The maximum number of buildings that count as the front. The last of them can send units forward, too.</summary>
    private const int MaxPoints = 7;

    /// <param name="ranks">Where units could gather, the nearest to the enemy first.</param>
    public bool TryRelocation(List<Rank> ranks, int totalFreeUnits)
    {
        var ownPointsCount = ai.mapState.GetOwnPointsCount();
        var front = int.Min(ownPointsCount, MaxPoints);
        if (ownPointsCount < MinPoints || ranks.Count < front) return false;
        var target = ChooseTarget(ranks, front - 2, totalFreeUnits);
        var lacking = int.Max(target.need, difficulty.GetMinGroupSize());
        var count = 0;
        for (var i = ranks.Count - 1; i >= front - 1 && lacking > 0; i--)
        {
            var units = TrySend(ranks[i], target);
            if (units == 0) continue;
            lacking -= units;
            if (++count == difficulty.shared.defenseLimitPerUpdate) break;
        }
        return count > 0;
    }

    /// <summary>
    /// Chooses the building that needs the most units, but not more than all free units together. If the first building in the list needs more than
    /// that, it is chosen anyway.
    /// </summary>
    private static Rank ChooseTarget(List<Rank> ranks, int count, int totalFreeUnits)
    {
        var chosen = ranks[0];
        for (var i = 1; i < count; i++)
            if (ranks[i].need > chosen.need && ranks[i].need <= totalFreeUnits) chosen = ranks[i];
        return chosen;
    }

    /// <returns>How many units the source tries to send: all its free units, or 0.</returns>
    private int TrySend(in Rank source, in Rank target)
    {
        var units = freeUnits[source.point];
        if (units < difficulty.GetMinGroupSize() || !source.point.garrison.HasWayTo(target.point)
            || AIBase.GetTowersDamageOnRoute(source.point, target.point, units, ai.player) > units) return 0;
        AI6Shared.InvokeSend(source.point, target.point, units, ai);
        return units;
    }
}
