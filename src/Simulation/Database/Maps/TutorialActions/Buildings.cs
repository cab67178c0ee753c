using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay;

namespace VL2.Database.Map.TutorialActions;

// Steps that change buildings.

/// <summary>
/// Lets a building become another: the next level of its kind, or the first of another one. Mostly that happens at once, and costs nothing.
/// </summary>
public sealed class PointConvert : ActingStep
{
    [PointIndex] public int targetPointId = -1;

    /// <summary>The kind that the building becomes. Without it the building grows by a level.</summary>
    public PointInfo.Type targetCastType;

    /// <summary>Builders come and need their time.</summary>
    public bool isBuilt;

    /// <summary>The building costs no soldiers. Otherwise it costs as many as ever, and where there are too few, builders don't come.</summary>
    public bool freeUpgrade = true;

    protected override void Act(RunningStep at)
    {
        if (at.Find(targetPointId) is not { } point) return;
        point.upgrade.StopUpgrade(interrupted: true);
        var (type, level) = targetCastType == PointInfo.Type.None ? (point.type, point.level + 1) : (targetCastType, 1);
        var building = point.owner.buildings.GetBuildingInfo(type, level);
        if (!isBuilt)
        {
            if (!freeUpgrade && building != null) point.garrison.value = float.Max(0, point.garrison.value - building.GetBuildingCost(point));
            point.upgrade.Force(point.owner.buildings.Find(type, level), point.owner);
        }
        else if (type != point.type) point.upgrade.Convert(type, level, freeUpgrade);
        else if (freeUpgrade) point.upgrade.UpgradeFree();
        else point.upgrade.UpgradeTo(building, point.owner);
    }
}

/// <summary>The menu of a building stays open until the player has chosen something of this kind there, and offers nothing else.</summary>
public sealed class AwaitUpgrade : ActingStep
{
    public PointInfo.Type awaitingType;

    protected override void Act(RunningStep at) => at.lessons.values.awaitedUpgrade = awaitingType;
}

/// <summary>Builders give up their work.</summary>
public sealed class StopUpgrade : ActingStep
{
    [PointIndex] public int[] points = [];

    protected override void Act(RunningStep at)
    {
        foreach (var index in points) at.Find(index)?.upgrade.StopUpgrade(interrupted: true);
    }
}

/// <summary>Houses raise soldiers faster or slower, until the lesson is over.</summary>
public sealed class SetProduction : ActingStep
{
    [PointIndex] public int[] points = [];

    /// <summary>0 for none at all.</summary>
    public int percent = 100;

    protected override void Act(RunningStep at)
    {
        foreach (var index in points)
        {
            if (at.Find(index) is { } point) point.houseModule.values.productionSpeedCoefficient = percent;
            at.lessons.values.slowedPoints = at.lessons.values.slowedPoints.With(index);
        }
    }
}

/// <summary>Buildings change hands without a fight.</summary>
public sealed class SetPointOwner : ActingStep
{
    [PointIndex] public int[] points = [];
    public PlayerType player;

    protected override void Act(RunningStep at)
    {
        foreach (var index in points) at.Find(index)?.capture.Catch(at.battle.FindPlayer(player));
    }
}

/// <summary>Says what may be done with some buildings. When the lesson is over, everything may.</summary>
public sealed class SetPointFlags : ActingStep
{
    [PointIndex] public int[] points = [];

    /// <summary>The flags change for all buildings but these.</summary>
    public bool allExcept;
    public PointInfo.AllowType modifyFlags;
    public bool isAllowed;

    protected override void Act(RunningStep at)
    {
        foreach (var point in at.battle.gameplay.points)
            if (Array.IndexOf(points, point.index) >= 0 != allExcept)
            {
                if (isAllowed) point.EnableAllowFlags(modifyFlags);
                else point.DisableAllowFlags(modifyFlags);
            }
    }
}
