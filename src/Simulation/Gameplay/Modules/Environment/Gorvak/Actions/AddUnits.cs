using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>He fills buildings with soldiers and lets these march.</summary>
public sealed class AddUnits : GorvakAction
{
    /// <summary>Where they come from. Numbers behind those of the map's points mean the places outside it.</summary>
    public int[] sourcePointIndices = [];

    /// <summary>Where they go. Without any chance decides, among the buildings of a side.</summary>
    public int[] targetPointIndices = [];
    public int targetPointsCount = 3;
    public int unitsPerPoint = 24;

    // Whose buildings they may go to.
    public bool moveToPlayer = true;
    public bool moveToBot = true;
    public bool isSkeleton;

    internal override bool Execute(GorvakBoss gorvak)
    {
        if (!moveToPlayer && !moveToBot) return false;
        var targets = ListPool<PointInfo>.Get();
        FindTargets(gorvak, targets);
        foreach (var index in sourcePointIndices)
            if (gorvak.battle.gameplay.GetPointInfo(index) is { } source) Send(source, targets);
        ListPool<PointInfo>.Release(targets);
        return true;
    }

    private void FindTargets(GorvakBoss gorvak, List<PointInfo> targets)
    {
        var (battle, random) = (gorvak.battle, gorvak.battle.random);
        var owner = moveToPlayer && (!moveToBot || random.GetBool()) ? gorvak.player : gorvak.bot;
        foreach (var point in battle.gameplay.points)
            if (targetPointIndices.Length > 0 ? targetPointIndices.Contains(point.index) : point.owner == owner) targets.Add(point);
        if (targetPointIndices.Length > 0) return;
        while (targets.Count > targetPointsCount) targets.RemoveAt(random.GetInt(0, targets.Count));
    }

    private void Send(PointInfo source, List<PointInfo> targets)
    {
        source.garrison.value = unitsPerPoint;
        foreach (var target in targets)
            if (target != source) source.battle.units.Go(source, target, unitsPerPoint / targets.Count, isSkeletons: isSkeleton);
    }
}
