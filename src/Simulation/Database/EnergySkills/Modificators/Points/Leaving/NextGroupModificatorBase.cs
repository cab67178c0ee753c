using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// An effect on the next group that somebody sends from the building. It waits for the order. Once the group has set out, nothing but that group ends
/// the effect: mostly when its last unit has left. Orders of others, whom the garrison follows by a skill, don't count.
/// </summary>
public abstract class NextGroupModificatorBase(SkillPointModificatorInfoBase info) : PointsModificatorBase(info)
{
    /// <summary>The number of the group; 0 until it sets out.</summary>
    private ref int groupId => ref Memory<State>().groupId;

    public sealed override bool isWaitingForOrder => groupId == 0;

    public sealed override bool isUnderway => groupId != 0;

    /// <summary>The group, as long as it is on its way.</summary>
    protected UnitGroup? group => isUnderway ? battle.units.FindGroup(groupId) : null;

    public sealed override void OnUnitsMoved(UnitGroup group)
    {
        if (!values.isUsed || isUnderway || group.HasFlag(UnitGroup.GroupFlags.IsSentByEnemySkill) || !CanTake(group)) return;
        groupId = group.values.uniqueId;
        group.SetFlag(UnitGroup.GroupFlags.IsExpandable, false);
        group.Dress(infoBase);
        group.values.needCount = Count(group.fromPoint, group.values.needCount);
        Take(group);
    }

    public sealed override void OnUnitCreated(Unit unit)
    {
        if (isUnderway && unit.group.values.uniqueId == groupId) Take(unit);
    }

    public sealed override void OnGroupClosed(UnitGroup group) => FinishWhenDone();

    /// <summary>
    /// Looks for the end of the group itself. When the effect lies on several buildings and the one that the group leaves has fallen, it hears
    /// nothing from there.
    /// </summary>
    protected sealed override void OnTick(float deltaTime) => FinishWhenDone();

    public sealed override int CountLeaving(PointInfo from, PointInfo to, int ordered)
        => values.isUsed && isWaitingForOrder && battle.units.FindWay(from, to, out _) is { } way && IsFor(way, to) ? Count(from, ordered) : ordered;

    /// <summary>Whether this is the group that the skill is for.</summary>
    protected virtual bool CanTake(UnitGroup group)
        => group.owner == group.fromPoint.owner && group.values.sender < 0 && IsFor(group.route, group.toPoint);

    /// <summary>Whether the skill can be for a group that goes there.</summary>
    protected virtual bool IsFor(Route way, PointInfo to) => true;

    /// <summary>How many units the group takes along when the player sends some, as far as there are any.</summary>
    protected virtual int Count(PointInfo from, int ordered) => ordered;

    /// <summary>The group is about to leave.</summary>
    protected virtual void Take(UnitGroup group) { }

    /// <summary>Changes a unit of the group that leaves.</summary>
    protected virtual void Take(Unit unit) { }

    protected virtual bool IsNeededBy(UnitGroup group) => !group.closed;

    protected virtual void Finish() => skillElement.Deactivate(this);

    private void FinishWhenDone()
    {
        if (isUnderway && (group is not { } taken || !IsNeededBy(taken))) Finish();
    }

    private struct State
    {
        public int groupId;
    }
}
