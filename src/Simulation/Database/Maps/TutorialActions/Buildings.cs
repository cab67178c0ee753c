using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

// Steps that change buildings.

/// <summary>
/// Changes a building to the next level of its type, or to the first level of another one. By default this happens at once and is free.
/// </summary>
public sealed class PointConvert : ActingStep
{
    [PointIndex] public int targetPointId = -1;

    /// <summary>The new type of the building; None to raise it by a level.</summary>
    public PointInfo.Type targetCastType;

    /// <summary>Whether the construction takes its usual time.</summary>
    public bool isBuilt;

    /// <summary>Whether the construction costs no units.</summary>
    public bool freeUpgrade = true;

    protected override void Act(RunningStep step)
    {
        if (step.Find(targetPointId) is not { } point) return;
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

/// <summary>Until the player has chosen a certain type of building, keeps the upgrade menu open and disables all other choices.</summary>
public sealed class AwaitUpgrade : ActingStep
{
    public PointInfo.Type awaitingType;

    protected override void Act(RunningStep step) => step.lessons.values.awaitedUpgrade = awaitingType;
}

/// <summary>Cancels construction work.</summary>
public sealed class StopUpgrade : ActingStep
{
    [PointIndex] public int[] points = [];

    protected override void Act(RunningStep step)
    {
        foreach (var index in points) step.Find(index)?.upgrade.StopUpgrade(interrupted: true);
    }
}

/// <summary>Changes how fast houses produce units, until the lesson is over.</summary>
public sealed class SetProduction : ActingStep
{
    [PointIndex] public int[] points = [];

    /// <summary>0 to stop production.</summary>
    public int percent = 100;

    protected override void Act(RunningStep step)
    {
        foreach (var index in points)
        {
            if (step.Find(index) is { } point) point.houseModule.values.productionSpeedCoefficient = percent;
            step.lessons.values.slowedPoints = step.lessons.values.slowedPoints.With(index);
        }
    }
}

/// <summary>Gives buildings to another player without a fight.</summary>
public sealed class SetPointOwner : ActingStep
{
    [PointIndex] public int[] points = [];
    public PlayerType player;

    protected override void Act(RunningStep step)
    {
        foreach (var index in points) step.Find(index)?.capture.Catch(step.battle.FindPlayer(player));
    }
}

/// <summary>Sets what is allowed with some buildings. When the lesson is over, everything is allowed.</summary>
public sealed class SetPointFlags : ActingStep
{
    [PointIndex] public int[] points = [];

    /// <summary>Whether the flags change for all buildings except <see cref="points"/>.</summary>
    public bool allExcept;
    public PointInfo.AllowType modifyFlags;
    public bool isAllowed;

    protected override void Act(RunningStep step)
    {
        foreach (var point in step.battle.gameplay.points)
            if (Array.IndexOf(points, point.index) >= 0 != allExcept)
            {
                if (isAllowed) point.EnableAllowFlags(modifyFlags);
                else point.DisableAllowFlags(modifyFlags);
            }
    }
}
