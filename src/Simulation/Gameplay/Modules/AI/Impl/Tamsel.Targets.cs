using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>Where to send units, and from where.</summary>
public sealed partial class Tamsel
{
    /// <summary>Who lacks fewer gets them by waiting, and who lacks more is lost.</summary>
    private const int FewestLacking = 11;
    private const int MostLacking = 299;

    /// <summary>Part of the most units that there can be.</summary>
    private const float FullArmy = 0.95f;

    private readonly List<PointInfo> delegateTargets = [];

    /// <summary>For each own building, how many units it lacks to be built on or to withstand an attack.</summary>
    private readonly int[] needUnitsToUpgrade = new int[player.battle.gameplay.points.Count];

    private PointInfo? LookForTarget(out int minCountRequired)
        => FindCapture(out minCountRequired) ?? FindInNeed(out minCountRequired);

    /// <summary>The building that takes the fewest, for what it is worth. All who could take any will send units.</summary>
    private PointInfo? FindCapture(out int minCountRequired)
    {
        delegateTargets.Clear();
        PointInfo? target = null;
        var least = float.PositiveInfinity;
        minCountRequired = int.MaxValue;
        foreach (var source in points)
        {
            if (source.owner != player || !orders.AllowsAttackFrom(source)) continue;
            var canTake = false;
            foreach (var other in points)
            {
                if (InAlliance(other.owner, player) || IsResting(other) || !orders.AllowsAttackOn(other, player) || !source.garrison.HasWayTo(other)) continue;
                var need = GetNeedCount(source, other);
                if (source.garrison.value <= need * GetCaution(other.owner)) continue;
                canTake = true;
                if (need / GetWorth(other) < least) (target, minCountRequired, least) = (other, need, need / GetWorth(other));
            }
            if (canTake) delegateTargets.Add(source);
        }
        return target;
    }

    /// <summary>How many times the needed units a building must have to take part. A full army can't gain by waiting, so all do.</summary>
    private float GetCaution(Player defender) => defender.info.isNeutral ? 1
        : player.values.army.currentUnitsCount >= FullArmy * player.army.GetUnitsMaxCount() ? 0
        : complexity.caution;

    /// <summary>The own building that lacks the fewest units. All who lack none will send them.</summary>
    private PointInfo? FindInNeed(out int minCountRequired)
    {
        PointInfo? target = null;
        var fewest = MostLacking + 1;
        foreach (var point in points)
        {
            if (point.owner != player) continue;
            var lacking = needUnitsToUpgrade[point.index] += CountLackingDefenders(point);
            if (lacking == 0) delegateTargets.Add(point);
            if (lacking >= FewestLacking && lacking < fewest && !IsResting(point)) (target, fewest) = (point, lacking);
        }
        minCountRequired = 2 * fewest;
        return target;
    }

    private int CountLackingDefenders(PointInfo point)
        => GetTargetCount(point, out var source) is > 0 and var attackers ? int.Max(0, attackers - GetNeedCount(source!, point)) : 0;
}
