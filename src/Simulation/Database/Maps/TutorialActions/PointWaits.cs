using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

/// <summary>Waits for an event at a certain building, or at any.</summary>
public abstract class BuildingEventWait : WaitingStep
{
    [PointIndex] public int targetPointId = -1;

    private protected abstract TutorialEventType awaited { get; }

    internal sealed override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent)
        => tutorialEvent.type == awaited && (targetPointId < 0 || tutorialEvent.point == targetPointId)
            && step.Find(tutorialEvent.point) is { } point && Matches(step, point, tutorialEvent);

    private protected virtual bool Matches(RunningStep step, PointInfo point, in TutorialEvent tutorialEvent) => true;
}

/// <summary>Waits until a building is captured, usually by the player.</summary>
public sealed class WaitPointCaught : BuildingEventWait
{
    public bool anyPlayer;
    public PlayerType player;
    public PointInfo.Type type = PointInfo.Type.All;

    /// <summary>Whether only buildings count that were neutral before.</summary>
    public bool fromNobody;

    private protected override TutorialEventType awaited => TutorialEventType.Caught;

    private protected override bool Matches(RunningStep step, PointInfo point, in TutorialEvent tutorialEvent)
        => (anyPlayer || point.owner == step.battle.FindPlayer(player)) && (point.type & type) != 0
            && (!fromNobody || tutorialEvent.target == step.battle.players.neutral.index);
}

/// <summary>Waits for construction work by the player or, if the step names a building, by the owner of that building.</summary>
public abstract class ConstructionWait : BuildingEventWait
{
    private protected sealed override bool Matches(RunningStep step, PointInfo point, in TutorialEvent tutorialEvent)
        => (targetPointId >= 0 || point.owner == step.lessons.pupil) && Matches(point, (PointInfo.Type)tutorialEvent.count);

    /// <param name="type">The new type of the building.</param>
    private protected abstract bool Matches(PointInfo point, PointInfo.Type type);
}

/// <summary>Waits until the upgrade of a building begins.</summary>
public sealed class WaitPointUpgradeStarted : ConstructionWait
{
    /// <summary>The minimum level of the building before the upgrade.</summary>
    public int levelFrom = -1;

    private protected override TutorialEventType awaited => TutorialEventType.UpgradeStarted;

    private protected override bool Matches(PointInfo point, PointInfo.Type type) => point.level >= levelFrom;
}

/// <summary>Waits until the upgrade of a building is finished. Cancelled work doesn't count.</summary>
public sealed class WaitPointUpgradeFinished : ConstructionWait
{
    public int targetLevel = -1;

    private protected override TutorialEventType awaited => TutorialEventType.Upgraded;

    private protected override bool Matches(PointInfo point, PointInfo.Type type) => point.level >= targetLevel;
}

/// <summary>Waits until the conversion of a building begins.</summary>
public sealed class WaitPointConvertStarted : ConstructionWait
{
    public PointInfo.Type targetType = PointInfo.Type.All;

    private protected override TutorialEventType awaited => TutorialEventType.ConvertStarted;

    private protected override bool Matches(PointInfo point, PointInfo.Type type) => (type & targetType) != 0;
}

public sealed class WaitPointConvertFinished : ConstructionWait
{
    public PointInfo.Type targetType = PointInfo.Type.All;

    private protected override TutorialEventType awaited => TutorialEventType.Converted;

    private protected override bool Matches(PointInfo point, PointInfo.Type type) => (type & targetType) != 0;
}

/// <summary>Waits until a tower shoots, whoever owns it.</summary>
public sealed class WaitTowerFired : BuildingEventWait
{
    private protected override TutorialEventType awaited => TutorialEventType.TowerFired;
}

/// <summary>Waits until the player has opened the upgrade menu of a building.</summary>
public sealed class WaitBuildingMenuOpened : BuildingEventWait
{
    /// <summary>The buildings whose menu counts; empty for all.</summary>
    [PointIndex] public int[] points = [];

    /// <summary>Whether the menus of all buildings except <see cref="points"/> count.</summary>
    public bool allExcept;

    private protected override TutorialEventType awaited => TutorialEventType.MenuOpened;

    private protected override bool Matches(RunningStep step, PointInfo point, in TutorialEvent tutorialEvent)
        => points.Length == 0 || Array.IndexOf(points, point.index) >= 0 != allExcept;
}

/// <summary>Waits until the upgrade menu of a building has closed, whether or not the player has chosen something.</summary>
public sealed class WaitBuildingMenuClosed : BuildingEventWait
{
    private protected override TutorialEventType awaited => TutorialEventType.MenuClosed;
}
