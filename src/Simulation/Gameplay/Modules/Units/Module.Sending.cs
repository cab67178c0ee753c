using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Module
{
    /// <summary>Somebody has sent a new group.</summary>
    public event Action<UnitGroup>? onSendGroup;

    /// <summary>Whether special rules and the effects on both buildings let the units go.</summary>
    public bool TestGoInternal(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
    {
        if (!from.owner.customRules.army.CanMoveUnits(from, to)) return false;
        foreach (var effect in from.modificators)
            if (!effect.OnPreUnitsMovedFrom(from, to, count, isSentByEnemySkill, sender)) return false;
        foreach (var effect in to.modificators)
            if (!effect.OnPreUnitsMovedTo(from, to, count, sender)) return false;
        return true;
    }

    /// <summary>Sends units from building to building, with those who are just leaving on the same way if there are any.</summary>
    /// <returns>The group with these units; none when no way is open.</returns>
    public UnitGroup? Go(PointInfo from, PointInfo to, int count, Player? defaultOwner = null, bool isSentByEnemySkill = false,
        bool isSkeletons = false, Player? sender = null)
    {
        if (FindWay(from, to, out var direction, isForced: isSentByEnemySkill || sender != null) is not { } route) return null;
        // A skill that waits for a new group would miss units who join one that is leaving already.
        if (!IsAwaited(from, sender ?? from.owner) && FindGroup(route, direction, defaultOwner ?? from.owner, isSentByEnemySkill) is { } leaving)
        {
            leaving.rows.AddNeedCount(count);
            return leaving;
        }
        var group = CreateGroup(route, direction, count, defaultOwner, isSentByEnemySkill, isSkeletons, sender);
        onSendGroup?.Invoke(group);
        return group;
    }

    /// <summary>The way of those who are sent now, if any is open to them. Some skills know another than the road.</summary>
    /// <param name="isForced">Whether somebody else than their owner sends them: such skills don't help with that.</param>
    public Route? FindWay(PointInfo from, PointInfo to, out bool direction, bool isForced = false)
    {
        foreach (var effect in from.modificators)
            if (!isForced && effect.FindWay(from, to, out direction) is { } special) return special;
        return battle.routes.FindUnlocked(from, to, out direction);
    }

    /// <param name="owner">Whose units they are; without it those of whoever holds the building.</param>
    public UnitGroup CreateGroup(Route route, bool direction, int count, Player? owner = null, bool isSentByEnemySkill = false,
        bool isSkeletons = false, Player? sender = null)
    {
        var group = AddGroup();
        group.Init(++lists.lastGroupUniqueId, route, direction, count, owner, isSentByEnemySkill, isSkeletons, sender);
        group.SetOut();
        return group;
    }

    /// <summary>The group for units that leave another one: somebody's who goes there in the same manner, or a new one.</summary>
    public UnitGroup FindGroupWithSameRoute(UnitGroup origin, Route route, bool direction, Player owner)
    {
        foreach (var group in groups)
            if (group.route == route && group.direction == direction && group.owner == owner
                && group.closed && group.IsLike(origin)) return group;
        var created = AddGroup();
        created.Init(++lists.lastGroupUniqueId, origin, route, direction, owner);
        return created;
    }

    internal Unit SpawnUnit(UnitGroup group, int lane)
    {
        var unit = GetUnit(battle.currentState.units.Add(ref group.values.units));
        unit.Init(group, ++lists.lastUnitUniqueId, lane);
        return unit;
    }

    private UnitGroup AddGroup() => GetGroup(battle.currentState.groups.Add(ref lists.groups));

    private bool IsAwaited(PointInfo from, Player sender)
    {
        foreach (var effect in from.modificators)
            if (effect.isWaitingForOrder && battle.players.InAlliance(effect.owner, sender)) return true;
        return false;
    }

    /// <summary>A group that is still leaving and can take others along.</summary>
    private UnitGroup? FindGroup(Route route, bool direction, Player owner, bool isSentByEnemySkill)
    {
        foreach (var group in groups)
            if (group.route == route && group.direction == direction && group.owner == owner
                && group.HasFlag(UnitGroup.GroupFlags.IsExpandable) && !group.closed && !group.isFake
                && group.HasFlag(UnitGroup.GroupFlags.IsSentByEnemySkill) == isSentByEnemySkill) return group;
        return null;
    }
}
