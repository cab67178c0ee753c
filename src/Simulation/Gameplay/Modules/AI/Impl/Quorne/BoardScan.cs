/*
 * Rebuilds the board in place from the current garrisons and moving groups. ScanPoints first
 * resets the building data, then lets groups add to it, and only then derives routes, forecasts
 * and clusters, since these read the finished numbers. The PointData objects are shared with the
 * board's other users, so values are half-built until ScanPoints returns.
 */
using VL2.Database;
using VL2.Gameplay.Modules.AI.Tasks;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Looks at all buildings, and at all who are on their way to them.</summary>
internal sealed class BoardScan(Board board, AIQuorneComplexityInfo complexity, Forecast forecast, TaskQueue taskQueue)
{
    private readonly Battle battle = board.player.battle;
    private readonly ClusterFinder clusterFinder = new(board);

    public void ScanPoints()
    {
        var points = board.pointsData;
        points.Clear();
        foreach (var data in board.allPointsData)
            if (!board.orders.ignored.Contains(data.point.index)) points.Add(data);
        foreach (var data in points) LookInto(data);
        foreach (var group in battle.units.groups) Follow(group);
        foreach (var data in points)
        {
            // Units yet to leave can outnumber the garrison, so the sum may have dropped below
            // zero.
            data.realValue = float.Max(0, data.realValue);
            MeasureTimes(data);
        }
        // Needs its own loop: a forecast reads realValue and incomeDamage of the other buildings,
        // which must all be final.
        foreach (var data in points) forecast.EstimatePotential(data);
        board.myAttacksCount = points.Count(data => data.isUnderMyAttack);
        board.myPoints.Clear();
        board.myPoints.AddRange(points.Where(board.Owns));
        clusterFinder.FindClusters();
    }

    private void LookInto(PointData data)
    {
        data.realValue = data.point.garrison.value;
        // Hostile houses are rated by what they will hold after one action delay, within their
        // limits; neutral and friendly ones by their present garrison.
        if (!data.point.owner.info.isNeutral && !board.IsFriendly(data))
            data.realValue += forecast.GetUnitsIncreaseCount(data.point, complexity.attackParameters.delayBetweenActions, useLimit: true);
        data.reservedCount = taskQueue.GetReservedCount(data);
        data.incomeDamage = data.incomeDefense = 0;
        data.isUnderMyAttack = data.isUnderFriendsAttack = false;
        // Stays infinite if no attacker is on the way, so the minimum taken in Follow works from
        // the first group on.
        data.timeToAttack = float.PositiveInfinity;
    }

    /// <summary>Counts a group where it comes from and where it goes. The player doesn't fall for illusions of its own side.</summary>
    private void Follow(UnitGroup group)
    {
        var isFriendly = battle.players.InAlliance(group.owner, board.player);
        if (group.isFake && isFriendly) return;
        var points = board.allPointsData;
        // With 20 units ordered and 5 already out, 15 are taken off the source. Hostile illusions
        // skip this, yet still count at their target.
        if (!group.closed && !group.isFake && group.fromPoint.index < points.Length)
            points[group.fromPoint.index].realValue -= group.values.needCount - group.values.spawnedCount;
        if (group.toPoint.index >= points.Length) return;
        var target = points[group.toPoint.index];
        // The target's present owner decides, so a group sent to attack counts as defence once an
        // ally holds the building.
        if (battle.players.InAlliance(group.owner, target.point.owner))
            target.incomeDefense += target.fullDefenseCoefficient * group.progress.aiProgressCount;
        else
        {
            target.incomeDamage += group.progress.GetAiDamageValue();
            target.timeToAttack = float.Min(target.timeToAttack, group.progress.minTimeToTarget);
            target.isUnderMyAttack |= group.owner == board.player;
            target.isUnderFriendsAttack |= group.owner != board.player && isFriendly;
        }
    }

    /// <summary>Finds out from where units could come, the nearest first.</summary>
    private void MeasureTimes(PointData data)
    {
        data.timing.Clear();
        foreach (var from in board.pointsData)
        {
            if (from == data || battle.routes.FindUnlocked(from.point, data.point, out _) is not { } route) continue;
            // Not reset between scans, so it only grows.
            board.maxRouteLenght = float.Max(board.maxRouteLenght, route.spline.aiLength);
            var time = route.spline.aiLength / from.point.owner.strength.GetUnitsSpeed();
            // EstimatePotential relies on this order: it weighs times against the first entry and
            // takes the first ally and enemy as the nearest.
            data.timing.AddInOrder(new(from, route, time), static (a, b) => a.time < b.time);
        }
    }
}
