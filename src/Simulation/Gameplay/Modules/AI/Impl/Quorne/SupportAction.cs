using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Moves units in quiet times to the buildings that are most at risk.</summary>
internal sealed class SupportAction(MatchKnowledge knowledge, TaskQueue taskQueue)
{
    /// <summary>A building gets help only if it lacks at least this many units.</summary>
    private const int MinLacking = 16;

    /// <summary>A building keeps at least this many of its units, and sends at least this many fewer than the target lacks.</summary>
    private const int SupportReserve = 20;
    private const int MinToArrive = 8;

    public void DoSupport()
    {
        if (!knowledge.orders.enableRelocation) return;
        foreach (var cluster in knowledge.clusters)
            if (cluster.TrueForAll(data => data.incomeDamage <= 0) && DoClusterSupport(cluster)) return;
    }

    /// <summary>Sends units from buildings that are in less danger than the cluster's average to one that is in more danger.</summary>
    /// <returns>Whether any building gets help.</returns>
    private bool DoClusterSupport(List<PointData> cluster)
    {
        var danger = cluster.Average(data => data.potencialDamageValueWithTime);
        if (cluster.Count < 2 || danger <= 0) return false;
        var units = cluster.Sum(data => data.realValue);
        float CountSpare(PointData data) => (danger - data.potencialDamageValueWithTime) * units / danger;
        var givers = cluster.FindAll(data => CountSpare(data) > 0);
        return cluster.Where(data => CountSpare(data) <= -MinLacking).OrderBy(CountSpare).Any(data => Support(data, givers, -CountSpare(data)));
    }

    private bool Support(PointData target, List<PointData> givers, float need)
    {
        var moves = givers
            .Select(source => SendPlanning.Plan(knowledge.player, source, target, (int)float.Min(source.point.garrison.value, need) - SupportReserve))
            .OfType<MoveUnitsData>()
            .Where(move => move.count - move.damageOnRoute >= int.Max(move.count / 2, MinToArrive))
            .OrderByDescending(move => move.source.point.garrison.value - move.source.reservedCount).ThenBy(move => move.length).ToList();
        SendPlanning.CutToNeed(moves, need, null);
        return taskQueue.AddTask(moves, TaskBase.TaskType.Defense);
    }
}
