using VL2.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.Map.TutorialActions;

// Steps that move, add or remove units.

/// <summary>Sends units from some buildings to another building. A building with too few units sends all it has.</summary>
public sealed class SendArmies : ActingStep
{
    [PointIndex] public int[] fromPoints = [];
    [PointIndex] public int toPoint = -1;
    public int count;

    /// <summary>The owner of the buildings. Buildings of other players send no units.</summary>
    public PlayerType player = PlayerType.Bot;

    /// <summary>The seat of the owner; null to use <see cref="player"/>.</summary>
    public PlayerInfo? seat;

    /// <summary>Whether the units don't count towards the size of the army while they are on their way.</summary>
    public bool excludeGroupFromCount;

    protected override void Act(RunningStep step)
    {
        if (step.Find(toPoint) is not { } target) return;
        var sender = seat == null ? step.battle.FindPlayer(player) : step.battle.players.GetByColor(seat.color);
        foreach (var index in fromPoints)
            if (step.Find(index) is { } from && from != target && from.owner == sender
                && from.garrison.Go(target, count) is { } group && excludeGroupFromCount)
                group.SetFlag(UnitGroup.GroupFlags.ExcludeFromTotalCount, true);
    }
}

/// <summary>Adds units to buildings or takes some away, gradually or all at once.</summary>
public sealed class PointAddUnits : TutorialAction
{
    [PointIndex] public int[] pointIds = [];

    /// <summary>How many units are added to each building; below 0 to remove some.</summary>
    public float amount;

    /// <summary>Seconds over which the units are added; 0 for all at once.</summary>
    public float duration;

    internal override bool Do(RunningStep step, float deltaTime)
    {
        step.memory.time += deltaTime;
        var isOver = step.memory.time >= duration;
        Give(step, isOver ? amount : amount * step.memory.time / duration);
        return isOver;
    }

    /// <summary>Adds the remaining units at once.</summary>
    internal override void Stop(RunningStep step) => Give(step, amount);

    private void Give(RunningStep step, float sum)
    {
        foreach (var index in pointIds) step.Find(index)?.garrison.Add(sum - step.memory.given);
        step.memory.given = sum;
    }
}

/// <summary>Sets the number of units in buildings.</summary>
public sealed class PointSetUnits : ActingStep
{
    [PointIndex] public int[] pointIds = [];
    public float resultAmount;

    protected override void Act(RunningStep step)
    {
        foreach (var index in pointIds)
            if (step.Find(index) is { } point) point.garrison.value = resultAmount;
    }
}
