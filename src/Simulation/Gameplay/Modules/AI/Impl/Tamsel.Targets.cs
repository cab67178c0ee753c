using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

public sealed partial class Tamsel
{
    private readonly List<PointInfo> delegateTargets = [];
    private readonly int[] needUnitsToUpgrade;

    private PointInfo? LookForTarget(out int minCountRequired)
    {
        delegateTargets.Clear();
        PointInfo? target = null;
        minCountRequired = int.MaxValue;
        foreach (var source in points)
        {
            if (source.owner != player) continue;
            var canTake = false;
            foreach (var other in points)
            {
                if (InAlliance(other.owner, player) || rests[other.index] > 0) continue;
                var need = GetNeedCount(source, other);
                if (source.GetValue() <= need) continue;
                canTake = true;
                if (need < minCountRequired) (target, minCountRequired) = (other, need);
            }
            if (canTake) delegateTargets.Add(source);
        }
        return target;
    }
}
