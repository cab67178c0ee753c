using VL2.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.Map.TutorialActions;

// Steps that move units, or give and take some.

/// <summary>Sends units between buildings, as far as there are any.</summary>
public sealed class SendArmies : ActingStep
{
    [PointIndex] public int[] fromPoints = [];
    [PointIndex] public int toPoint = -1;
    public int count;

    /// <summary>Whose units go. Buildings that belong to others by then send nobody.</summary>
    public PlayerType player = PlayerType.Bot;

    /// <summary>The place of another player whose units go; none for <see cref="player"/>.</summary>
    public PlayerInfo? seat;

    /// <summary>Houses raise others in the place of these units while they are on their way.</summary>
    public bool excludeGroupFromCount;

    protected override void Act(RunningStep at)
    {
        if (at.Find(toPoint) is not { } target) return;
        var sender = seat == null ? at.battle.FindPlayer(player) : at.battle.players.GetByColor(seat.color);
        foreach (var index in fromPoints)
            if (at.Find(index) is { } from && from != target && from.owner == sender
                && from.garrison.Go(target, count) is { } army && excludeGroupFromCount)
                army.SetFlag(UnitGroup.GroupFlags.ExcludeFromTotalCount, true);
    }
}

/// <summary>Units come into buildings, or leave them, one after the other.</summary>
public sealed class PointAddUnits : TutorialAction
{
    [PointIndex] public int[] pointIds = [];

    /// <summary>How many units come into each building, less than 0 to take some.</summary>
    public float amount;

    /// <summary>The seconds in which they come; 0 for all at once.</summary>
    public float duration;

    internal override bool Do(RunningStep at, float deltaTime)
    {
        at.memory.time += deltaTime;
        var isOver = at.memory.time >= duration;
        Give(at, isOver ? amount : amount * at.memory.time / duration);
        return isOver;
    }

    /// <summary>Gives the rest at once: nobody loses what was promised.</summary>
    internal override void Stop(RunningStep at) => Give(at, amount);

    private void Give(RunningStep at, float sum)
    {
        foreach (var index in pointIds) at.Find(index)?.garrison.Add(sum - at.memory.given);
        at.memory.given = sum;
    }
}

/// <summary>Buildings have exactly so many units.</summary>
public sealed class PointSetUnits : ActingStep
{
    [PointIndex] public int[] pointIds = [];
    public float resultAmount;

    protected override void Act(RunningStep at)
    {
        foreach (var index in pointIds)
            if (at.Find(index) is { } point) point.garrison.value = resultAmount;
    }
}
