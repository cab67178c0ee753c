using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect on the next group that a player sends from the building. It usually ends when the last unit of this group has left.</summary>
public abstract class NextGroupModificatorBase(SkillPointModificatorInfoBase info) : PointsModificatorBase(info)
{
    /// <summary>The id of the group; 0 until it sets out.</summary>
    private ref int groupId => ref Memory<State>().groupId;

    public sealed override bool isWaitingForOrder => groupId == 0;

    public sealed override bool isBusy => groupId != 0;

    /// <summary>The group; null before it sets out, and after it has been removed.</summary>
    protected UnitGroup? group => isBusy ? battle.units.FindGroup(groupId) : null;

    public sealed override void OnUnitsMoved(UnitGroup group)
    {
        if (!values.isUsed || isBusy || group.HasFlag(UnitGroup.GroupFlags.IsSentByEnemySkill) || !CanTake(group)) return;
        groupId = group.values.uniqueId;
        group.SetFlag(UnitGroup.GroupFlags.IsExpandable, false);
        group.Dress(infoBase);
        group.values.needCount = Count(group.fromPoint, group.values.needCount);
        Take(group);
    }

    public sealed override void OnUnitCreated(Unit unit)
    {
        if (isBusy && unit.group.values.uniqueId == groupId) Take(unit);
    }

    public sealed override void OnGroupClosed(UnitGroup group) => FinishWhenDone();

    /// <summary>
    /// Checks in each tick whether the group still needs the effect, since <see cref="OnGroupClosed"/> is only called while the group's building has
    /// the effect.
    /// </summary>
    protected sealed override void OnTick(float deltaTime) => FinishWhenDone();

    public sealed override int CountLeaving(PointInfo from, PointInfo to, int ordered)
        => values.isUsed && isWaitingForOrder && battle.units.FindWay(from, to, out _) is { } route && IsFor(route, to) ? Count(from, ordered)
            : ordered;

    /// <summary>Whether the effect applies to this group.</summary>
    protected virtual bool CanTake(UnitGroup group)
        => group.owner == group.fromPoint.owner && group.values.sender < 0 && IsFor(group.route, group.toPoint);

    /// <summary>Whether the skill can apply to a group that takes this route to this building.</summary>
    protected virtual bool IsFor(Route route, PointInfo to) => true;

    /// <summary>How many units the group gets when the player sends some, if the building has enough.</summary>
    protected virtual int Count(PointInfo from, int ordered) => ordered;

    /// <summary>Called when the group is about to leave.</summary>
    protected virtual void Take(UnitGroup group) { }

    /// <summary>Changes a unit of the group as it leaves.</summary>
    protected virtual void Take(Unit unit) { }

    protected virtual bool IsNeededBy(UnitGroup group) => !group.closed;

    protected virtual void Finish() => skillElement.Deactivate(this);

    private void FinishWhenDone()
    {
        if (isBusy && (group is not { } taken || !IsNeededBy(taken))) Finish();
    }

    private struct State
    {
        public int groupId;
    }
}
