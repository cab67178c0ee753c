using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.Map.TutorialActions;

// Steps that wait. Those that wait for an event at a building are in PointWaits.cs.

public sealed class Wait : TutorialAction
{
    /// <summary>In seconds.</summary>
    public float time = 1;

    internal override bool Do(RunningStep step, float deltaTime)
    {
        step.memory.time += deltaTime * step.lessons.values.serviceTimeScale;
        return step.memory.time >= time;
    }
}

/// <summary>Waits until the player has closed the text of the last <see cref="Say"/> step. The match is paused meanwhile.</summary>
public sealed class WaitForClick : WaitingStep
{
    internal override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent) => tutorialEvent.type == TutorialEventType.Pressed;
}

/// <summary>Waits until any player has sent an army. Computer players count as well.</summary>
public sealed class WaitMoveUnits : WaitingStep
{
    [PointIndex] public int pointFromId = -1;
    [PointIndex] public int pointToId = -1;
    public int moveTimes = 1;

    /// <summary>While the step runs, the player's orders to send units from fewer buildings than this are ignored.</summary>
    public int minimumFromPoints = 1;

    /// <summary>Whether the player can send units from <see cref="pointFromId"/> only to <see cref="pointToId"/> while the step runs.</summary>
    public bool isOnlyWay;

    internal override int minBuildings => minimumFromPoints;

    internal override bool Allows(int from, int to)
        => !isOnlyWay || (pointFromId >= 0 && from != pointFromId) || pointToId < 0 || to == pointToId;

    internal override int minTimes => moveTimes;

    internal override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent)
        => tutorialEvent.type == TutorialEventType.Sent && tutorialEvent.from.Count >= minimumFromPoints
            && (pointFromId < 0 || tutorialEvent.from.Contains(pointFromId)) && (pointToId < 0 || tutorialEvent.target == pointToId);
}

/// <summary>Waits until the script of the map has told the lesson a number of times to continue.</summary>
public sealed class WaitNextPanel : WaitingStep
{
    public int times = 1;

    protected override bool IsReached(RunningStep step) => step.battle.triggers.shownPanels >= times;
}

/// <summary>Waits until the player has selected enough buildings, usually several.</summary>
public sealed class MultiselectChangeWait : WaitingStep
{
    public int count = 2;

    /// <summary>The building that has to be selected last; -1 for any.</summary>
    [PointIndex] public int targetPointId = -1;

    internal override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent)
        => tutorialEvent.type == TutorialEventType.Selected && tutorialEvent.count >= count
            && (targetPointId < 0 || tutorialEvent.point == targetPointId);
}

/// <summary>Waits until orders are set to send a certain share of a garrison: 25, 50, 75 or 100 percent.</summary>
public sealed class WaitPercentChooser : WaitingStep
{
    public int percent = 100;

    protected override bool IsReached(RunningStep step) => step.lessons.values.chosenShare == percent;
}

/// <summary>Waits until the player has had time to read the tooltip of a card.</summary>
public sealed class SkillTipWait : WaitingStep
{
    internal override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent) => tutorialEvent.type == TutorialEventType.TipRead;
}

/// <summary>Waits until the player has selected a card.</summary>
public sealed class SkillDragWait : WaitingStep
{
    internal override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent) => tutorialEvent.type == TutorialEventType.SkillTaken;
}

/// <summary>
/// Waits until the player has cast a certain skill on the required targets. All other casts are undone, so that the player can try again.
/// </summary>
public sealed class SkillWaitUse : WaitingStep
{
    public SkillSlotType skillSlot = SkillSlotType.Slot1;
    [PointIndex] public int[] buildingIndicesAffected = [];

    /// <summary>The smallest number of units of <see cref="unitsOwner"/> that the skill has to hit; below 1 for no minimum.</summary>
    public int unitsCountAffected = -1;
    public PlayerType unitsOwner = PlayerType.Bot;

    /// <summary>The player's energy after a cast that was undone.</summary>
    public float setEnergyOnFail = 400;

    internal override bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent)
    {
        if (tutorialEvent.cast is not { } cast) return false;
        if (cast.skillItem.values.slotIndex == skillSlot.GetIndex() && HasHit(step.battle, tutorialEvent)) return true;
        cast.Undo();
        step.lessons.pupil.energy.Set(setEnergyOnFail);
        return false;
    }

    private bool HasHit(Battle battle, TutorialEvent tutorialEvent)
    {
        var owner = battle.FindPlayer(unitsOwner);
        var buildings = tutorialEvent.hit.OfType<PointInfo>().Select(building => building.index);
        return (buildingIndicesAffected.Length == 0 || buildings.Intersect(buildingIndicesAffected).Any())
            && (unitsCountAffected <= 0 || tutorialEvent.hit.Count(target => target is Unit unit && unit.owner == owner) >= unitsCountAffected);
    }
}

/// <summary>Waits until a player is able to cast a skill.</summary>
public sealed class WaitSkillBecomeAvailable : WaitingStep
{
    public SkillSlotType skillSlot = SkillSlotType.Slot1;
    public PlayerType player;

    protected override bool IsReached(RunningStep step)
        => step.battle.skills.FindItemBySlotIndex(step.battle.FindPlayer(player), skillSlot.GetIndex())?.CanBeActivated(checkCooldown: true) == true;
}

/// <summary>Waits until the player's enemies have at most <see cref="minCount"/> buildings left.</summary>
public sealed class CloseByEnemyBuildingCount : WaitingStep
{
    public int minCount;

    protected override bool IsReached(RunningStep step)
    {
        var count = 0;
        foreach (var point in step.battle.gameplay.points)
            if (step.battle.players.CompareMyRelations(point.owner, step.lessons.pupil, PlayersModule.PlayersFilter.Enemies)) count++;
        return count <= minCount;
    }
}

/// <summary>Waits until a player has no building on the screen and no army anywhere.</summary>
public sealed class WaitNoUnitsOnTheScreen : WaitingStep
{
    public PlayerType player = PlayerType.Bot;

    protected override bool IsReached(RunningStep step)
    {
        var (battle, owner) = (step.battle, step.battle.FindPlayer(player));
        foreach (var point in battle.gameplay.points)
            if (point.owner == owner && battle.multiscreen.IsPointInsideScreen(owner, point)) return false;
        foreach (var group in battle.units.groups)
            if (group.owner == owner && group.countWithoutDead > 0) return false;
        return true;
    }
}
