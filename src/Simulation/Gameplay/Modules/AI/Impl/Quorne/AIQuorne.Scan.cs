/*
 * Rebuilds the estimates for every building that orders don't ignore, in passes whose order
 * matters. LookInto first resets each building, then Follow adds the effect of each group of units
 * on its way. Only then are travel times sorted and potential threats estimated, since
 * EstimatePotential reads the finished values of neighbouring buildings. The lists of own
 * buildings and clusters come last, and planning works from them until the next scan.
 */
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>What it knows of the board. That is as old as the last scan, and overwritten by the next.</summary>
public sealed partial class AIQuorne
{
    /// <summary>By the index of the building.</summary>
    private readonly PointData[] allPointsData;

    /// <summary>Those that don't have to be left alone.</summary>
    private readonly List<PointData> pointsData = [];
    private readonly List<PointData> myPoints = [];
    private int myAttacksCount;

    /// <summary>The longest way between any two buildings. 0 until there is one.</summary>
    private float maxRouteLenght;

    private void ScanPoints()
    {
        pointsData.Clear();
        foreach (var data in allPointsData)
            if (!orders.ignored.Contains(data.point.index)) pointsData.Add(data);
        foreach (var data in pointsData) LookInto(data);
        foreach (var group in battle.units.groups) Follow(group);
        foreach (var data in pointsData)
        {
            // Clamped only after all groups are followed, because several departing groups can
            // together claim more than the garrison holds.
            data.realValue = float.Max(0, data.realValue);
            MeasureTimes(data);
        }
        foreach (var data in pointsData) EstimatePotential(data);
        myAttacksCount = pointsData.Count(data => data.isUnderMyAttack);
        myPoints.Clear();
        myPoints.AddRange(pointsData.Where(Owns));
        FindClusters();
    }

    private void LookInto(PointData data)
    {
        var (point, owner) = (data.point, data.point.owner);
        data.realValue = point.garrison.value;
        if (!owner.info.isNeutral && !InAlliance(owner, player))
            data.realValue += GetUnitsIncreaseCount(point, aiComplexityInfo.attackParameters.delayBetweenActions, useLimit: true);
        data.reservedCount = taskQueue.GetReservedCount(data);
        // Follow only adds to these sums and flags, so they must start from zero here.
        data.incomeDamage = data.incomeDefense = 0;
        data.isUnderMyAttack = data.isUnderFriendsAttack = false;
        data.timeToAttack = float.PositiveInfinity;
    }

    /// <summary>It doesn't fall for the illusions of its own side.</summary>
    private void Follow(UnitGroup group)
    {
        if (group.isFake && InAlliance(group.owner, player)) return;
        // Units of an open group that haven't spawned yet still count in the garrison. With 30
        // inside, 20 ordered and 5 spawned, 15 are subtracted and 15 remain.
        if (!group.closed && !group.isFake && group.fromPoint.index < allPointsData.Length)
            allPointsData[group.fromPoint.index].realValue -= group.values.needCount - group.values.spawnedCount;
        if (group.toPoint.index >= allPointsData.Length) return;
        var target = allPointsData[group.toPoint.index];
        // Sides are judged by who owns the target now, so units sent to help a building that has
        // since fallen count as attackers.
        if (InAlliance(group.owner, target.point.owner))
            target.incomeDefense += target.fullDefenseCoefficient * group.progress.aiProgressCount;
        else
        {
            target.incomeDamage += group.progress.GetAiDamageValue();
            target.timeToAttack = float.Min(target.timeToAttack, group.progress.minTimeToTarget);
            target.isUnderMyAttack |= group.owner == player;
            target.isUnderFriendsAttack |= group.owner != player && InAlliance(group.owner, player);
        }
    }

    /// <summary>From where units could come, the nearest first.</summary>
    private void MeasureTimes(PointData data)
    {
        data.timing.Clear();
        foreach (var from in pointsData)
        {
            if (from == data || battle.routes.FindUnlocked(from.point, data.point, out _) is not { } route) continue;
            maxRouteLenght = float.Max(maxRouteLenght, route.spline.aiLength);
            // Speed depends on the sender, so a longer way can rank first: 12 at speed 3 takes 4
            // seconds, 10 at speed 2 takes 5.
            var time = route.spline.aiLength / from.point.owner.strength.GetUnitsSpeed();
            // EstimatePotential takes the first entry as the nearest and weighs the others against
            // it.
            AI6Shared.AddInOrder(data.timing, new(from, route, time), static (a, b) => a.time < b.time);
        }
    }
}
