using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Updates what a computer player knows about the match.</summary>
internal sealed class KnowledgeScan(MatchKnowledge knowledge, AIQuorneComplexityInfo complexity, Forecast forecast, TaskQueue taskQueue)
{
    private readonly Battle battle = knowledge.player.battle;
    private readonly ClusterFinder clusterFinder = new(knowledge);

    public void ScanPoints()
    {
        var points = knowledge.pointsData;
        points.Clear();
        foreach (var data in knowledge.allPointsData)
            if (!knowledge.orders.ignored.Contains(data.point.index)) points.Add(data);
        foreach (var data in points) LookInto(data);
        foreach (var group in battle.units.groups) Follow(group);
        foreach (var data in points)
        {
            data.realValue = float.Max(0, data.realValue);
            MeasureTimes(data);
        }
        foreach (var data in points) forecast.EstimatePotential(data);
        knowledge.myAttacksCount = points.Count(data => data.isUnderMyAttack);
        knowledge.myPoints.Clear();
        knowledge.myPoints.AddRange(points.Where(knowledge.Owns));
        clusterFinder.FindClusters();
    }

    private void LookInto(PointData data)
    {
        data.realValue = data.point.garrison.value;
        if (!data.point.owner.info.isNeutral && !knowledge.IsFriendly(data))
            data.realValue += forecast.GetUnitsIncreaseCount(data.point, complexity.attackParameters.delayBetweenActions, useLimit: true);
        data.reservedCount = taskQueue.GetReservedCount(data);
        data.incomeDamage = data.incomeDefense = 0;
        data.isUnderMyAttack = data.isUnderFriendsAttack = false;
        data.timeToAttack = float.PositiveInfinity;
    }

    /// <summary>
    /// Adds a group to the attackers or defenders that are on their way to its target. Units that have yet to leave their building no longer count
    /// there.
    /// </summary>
    private void Follow(UnitGroup group)
    {
        var isFriendly = battle.players.InAlliance(group.owner, knowledge.player);
        if (group.isFake && isFriendly) return;
        var points = knowledge.allPointsData;
        if (!group.closed && !group.isFake && group.fromPoint.index < points.Length)
            points[group.fromPoint.index].realValue -= group.values.needCount - group.values.spawnedCount;
        if (group.toPoint.index >= points.Length) return;
        var target = points[group.toPoint.index];
        if (battle.players.InAlliance(group.owner, target.point.owner))
            target.incomeDefense += target.fullDefenseCoefficient * group.progress.aiProgressCount;
        else
        {
            target.incomeDamage += group.progress.GetAiDamageValue();
            target.timeToAttack = float.Min(target.timeToAttack, group.progress.minTimeToTarget);
            target.isUnderMyAttack |= group.owner == knowledge.player;
            target.isUnderFriendsAttack |= group.owner != knowledge.player && isFriendly;
        }
    }

    /// <summary>Finds the routes from the other buildings to this one, and sorts them by travel time.</summary>
    private void MeasureTimes(PointData data)
    {
        data.timing.Clear();
        foreach (var from in knowledge.pointsData)
        {
            if (from == data || battle.routes.FindUnlocked(from.point, data.point, out _) is not { } route) continue;
            knowledge.maxRouteLenght = float.Max(knowledge.maxRouteLenght, route.spline.aiLength);
            var time = route.spline.aiLength / from.point.owner.strength.GetUnitsSpeed();
            data.timing.AddInOrder(new(from, route, time), static (a, b) => a.time < b.time);
        }
    }
}

/// <summary>Groups a player's buildings into clusters that act together.</summary>
internal sealed class ClusterFinder(MatchKnowledge knowledge)
{
    /// <summary>Buildings are neighbours only if less than this share of the units would be lost on the way between them.</summary>
    private const float MaxLosses = 0.5f;

    private readonly Routes.Module routes = knowledge.player.battle.routes;

    /// <summary>
    /// Forms a cluster from each own building and its neighbours. Clusters can overlap. Once a cluster contains all own buildings, no further ones
    /// are needed.
    /// </summary>
    public void FindClusters()
    {
        knowledge.clusters.Clear();
        foreach (var data in knowledge.myPoints)
        {
            GatherNeighbours(data);
            knowledge.clusters.Add(data.cluster);
            if (data.cluster.Count == knowledge.myPoints.Count) break;
        }
    }

    private void GatherNeighbours(PointData data)
    {
        data.cluster.Clear();
        data.cluster.Add(data);
        var reach = GetAverageLengthToNeutrals(data.point);
        foreach (var other in knowledge.myPoints)
            if (other != data && IsNeighbour(data.point, other.point, reach)) data.cluster.Add(other);
    }

    private bool IsNeighbour(PointInfo point, PointInfo other, float reach)
    {
        if (routes.FindUnlocked(point, other, out _) is not { } route || route.spline.aiLength > reach) return false;
        var units = point.garrison.value;
        return AIBase.GetTowersDamageOnRoute(route, (int)units, knowledge.player) < MaxLosses * units;
    }

    /// <summary>The average distance to the neutral buildings that can be reached; infinite if there are none.</summary>
    private float GetAverageLengthToNeutrals(PointInfo point)
    {
        var (total, count) = (0f, 0);
        foreach (var data in knowledge.pointsData)
        {
            if (!data.point.owner.info.isNeutral || routes.FindUnlocked(point, data.point, out _) is not { } route) continue;
            total += route.spline.aiLength;
            count++;
        }
        return count > 0 ? total / count : float.PositiveInfinity;
    }
}
