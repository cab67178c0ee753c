using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

/// <summary>Some skills let units go on another way, or for another player. They leave their group for one that goes there.</summary>
public sealed partial class UnitGroup
{
    /// <summary>What has to be the same in groups that take over units of each other.</summary>
    private const GroupFlags Nature = GroupFlags.IsFake | GroupFlags.IsSkeleton | GroupFlags.IsSentByEnemySkill | GroupFlags.ExcludeFromTotalCount
        | GroupFlags.IgnoreBattleCoefficients | GroupFlags.GiveMorale | GroupFlags.IsIllegible | GroupFlags.ContainsClones;

    /// <summary>Takes a unit over from its group. Its place on the way is up to the caller.</summary>
    public void InsertUnit(Unit unit)
    {
        var from = unit.group;
        if (from == this) return;
        from.Count(-1);
        Count(1);
        battle.currentState.units.Move(ref from.values.units, ref values.units, unit.slot);
        unit.values.group = slot;
    }

    internal bool IsLike(UnitGroup other)
    {
        ref var values = ref this.values;
        ref var others = ref other.values;
        return ((values.groupFlags ^ others.groupFlags) & Nature) == 0 && values.stunDuration == others.stunDuration
            && (values.groupSpeedCoefficient, values.groupAttackCoefficient) == (others.groupSpeedCoefficient, others.groupAttackCoefficient);
    }

    /// <summary>A group like another one, for units that are on their way already.</summary>
    internal void Init(int uniqueId, UnitGroup origin, Route route, bool direction, Player owner)
    {
        values = origin.values with
        {
            uniqueId = uniqueId,
            route = route.index,
            owner = owner.index,
            units = default,
            needCount = 0,
            spawnedCount = 0,
            count = 0,
            deadCount = 0,
            initPosition = 0,
            groupFlags = (origin.values.groupFlags & Nature) | GroupFlags.Closed | GroupFlags.FirstInside,
        };
        SetFlag(GroupFlags.Direction, direction);
        battle.environment.OnGroupStarted(this);
    }

    private void Count(int change)
    {
        values.needCount += change;
        values.spawnedCount += change;
        values.count += change;
    }
}
