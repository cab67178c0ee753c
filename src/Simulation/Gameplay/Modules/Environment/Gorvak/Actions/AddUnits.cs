using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant fills buildings with soldiers, and lets these march.</summary>
public sealed class AddUnits : GorvakAction
{
    /// <summary>The buildings where the soldiers come from. Numbers behind those of the map's points mean the places outside it.</summary>
    [PointIndex] public int[] sourcePointIndices = [];

    /// <summary>The buildings where they go. Without any, chance decides among the buildings of a side.</summary>
    [PointIndex] public int[] targetPointIndices = [];
    public int targetPointsCount = 3;
    public int unitsPerPoint = 24;

    // Whose buildings they may go to.
    public bool moveToPlayer = true;
    public bool moveToBot = true;
    public bool isSkeleton;

    /// <summary>Chooses where the soldiers come from. What the player has taken is of no use to the giant any more.</summary>
    internal override bool Aim(GorvakBoss gorvak, ref GorvakTargets targets)
    {
        foreach (var index in sourcePointIndices)
            if (gorvak.battle.gameplay.GetPointInfo(index) is { } source && source.owner != gorvak.player) targets.Add(source);
        return targets.count > 0 && (moveToPlayer || moveToBot);
    }

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets)
    {
        var goals = FindGoals(gorvak);
        for (var i = 0; i < targets.count; i++)
            if (targets.Get(gorvak.battle, i) is var source && source.owner != gorvak.player) Send(source, goals);
        return true;
    }

    private List<PointInfo> FindGoals(GorvakBoss gorvak)
    {
        var goals = new List<PointInfo>();
        var (battle, random) = (gorvak.battle, gorvak.battle.random);
        var owner = moveToPlayer && (!moveToBot || random.GetBool()) ? gorvak.player : gorvak.bot;
        foreach (var point in battle.gameplay.points)
            if (targetPointIndices.Length > 0 ? targetPointIndices.Contains(point.index) : point.owner == owner) goals.Add(point);
        if (targetPointIndices.Length > 0) return goals;
        while (goals.Count > targetPointsCount) goals.RemoveAt(random.GetInt(0, goals.Count));
        return goals;
    }

    private void Send(PointInfo source, List<PointInfo> goals)
    {
        source.garrison.value = unitsPerPoint;
        foreach (var goal in goals)
            if (goal != source) source.battle.units.Go(source, goal, unitsPerPoint / goals.Count, isSkeletons: isSkeleton);
    }
}
