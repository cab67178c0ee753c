using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>All moving units.</summary>
public sealed class Module : ModuleBase
{
    private readonly StateObjects<UnitGroup, UnitGroup.Values> groupObjects;
    private readonly StateObjects<Unit, Unit.Values> unitObjects;

    /// <summary>Called when a new group is sent.</summary>
    public event Action<UnitGroup>? onSendGroup;

    public Module(Battle battle) : base(battle)
    {
        souls = new(battle);
        groupObjects = new(battle.currentState.groups, slot => new UnitGroup(this, slot));
        unitObjects = new(battle.currentState.units, slot => new Unit(this, slot));
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The souls of dead units.</summary>
    public Souls souls { get; }

    /// <summary>All groups, in the order in which they were created.</summary>
    public StateObjects<UnitGroup, UnitGroup.Values>.List groups => groupObjects.In(lists.groups);

    /// <summary>The damage of a blizzard in this tick, before it is divided by a unit's resistance.</summary>
    internal float blizzardDamage { get; private set; }

    /// <summary>Whether there are armed units in this tick. Usually there are none, so their update can be skipped.</summary>
    internal bool hasArmedUnits { get; set; }

    internal LaneStepCache laneSteps { get; } = new();

    private ref BattleState.ObjectLists lists => ref battle.currentState.lists.value;

    /// <summary>Moves all units first. Then towers and armed units look for targets.</summary>
    public override void AdvanceTick(float deltaTime)
    {
        blizzardDamage = GetCold(deltaTime);
        hasArmedUnits = false;
        foreach (var player in battle.players.allPlayers) player.unitsMap.Clear();
        foreach (var group in groups)
        {
            group.AdvanceTick(deltaTime);
            if (group.closed && group.values.count < 1) Remove(group);
            battle.host.watchdog.OnStep();
        }
        battle.towers.UpdateTowers();
        if (hasArmedUnits && battle.parameters.unitsAttack.enabled) FireUnits(deltaTime);
        souls.AdvanceTick(deltaTime);
    }

    public UnitGroup GetGroup(int slot) => groupObjects[slot];

    public Unit GetUnit(int slot) => unitObjects[slot];

    internal StateObjects<Unit, Unit.Values>.List GetUnits(in StateList list) => unitObjects.In(list);

    /// <summary>The group with this id, or null if it no longer exists.</summary>
    public UnitGroup? FindGroup(int uniqueId)
    {
        foreach (var group in groups)
            if (group.values.uniqueId == uniqueId) return group;
        return null;
    }

    /// <summary>The unit with this id, or null if it no longer exists.</summary>
    public Unit? GetUnitById(UnitId id)
        => id != UnitId.Invalid && battle.currentState.units[id.slot].uniqueId == id.unitId ? GetUnit(id.slot) : null;

    /// <summary>Whether special rules and the effects on both buildings allow the units to leave.</summary>
    public bool TestGoInternal(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
    {
        if (!from.owner.customRules.army.CanMoveUnits(from, to)) return false;
        foreach (var effect in from.modificators)
            if (!effect.OnPreUnitsMovedFrom(from, to, count, isSentByEnemySkill, sender)) return false;
        return CanEnter(from, to, count, sender);
    }

    /// <summary>Whether the effects on the target building let the units come.</summary>
    public bool CanEnter(PointInfo from, PointInfo to, int count, Player sender)
    {
        foreach (var effect in to.modificators)
            if (!effect.OnPreUnitsMovedTo(from, to, count, sender)) return false;
        return true;
    }

    /// <summary>Sends units from one building to another. They can join a group that is still leaving on the same route.</summary>
    /// <returns>The group that contains the units, or null if there is no open route.</returns>
    public UnitGroup? Go(PointInfo from, PointInfo to, int count, Player? defaultOwner = null, bool isSentByEnemySkill = false,
        bool isSkeletons = false, Player? sender = null)
    {
        if (FindWay(from, to, out var direction, isForced: isSentByEnemySkill || sender != null) is not { } route) return null;
        // A skill that waits for a new group would miss units that join an existing group.
        if (!IsAwaited(from, sender ?? from.owner) && FindGroup(route, direction, defaultOwner ?? from.owner, isSentByEnemySkill) is { } leaving)
        {
            leaving.rows.AddNeedCount(count);
            return leaving;
        }
        var group = CreateGroup(route, direction, count, defaultOwner, isSentByEnemySkill, isSkeletons, sender);
        onSendGroup?.Invoke(group);
        return group;
    }

    /// <summary>The route for units that are sent now, or null if there is none. Some skills provide a special route.</summary>
    /// <param name="isForced">Whether the order doesn't come from the owner of the units. Skills then can't provide a special route.</param>
    public Route? FindWay(PointInfo from, PointInfo to, out bool direction, bool isForced = false)
    {
        foreach (var effect in from.modificators)
            if (!isForced && effect.FindWay(from, to, out direction) is { } special) return special;
        return battle.routes.FindUnlocked(from, to, out direction);
    }

    /// <param name="owner">The owner of the units; null for the owner of the building that they leave.</param>
    public UnitGroup CreateGroup(Route route, bool direction, int count, Player? owner = null, bool isSentByEnemySkill = false,
        bool isSkeletons = false, Player? sender = null)
    {
        var group = AddGroup();
        group.Init(++lists.lastGroupUniqueId, route, direction, count, owner, isSentByEnemySkill, isSkeletons, sender);
        group.NotifyDeparture();
        return group;
    }

    /// <summary>Places a whole group on a route at once, in rows. No units are taken from the building at its start.</summary>
    /// <param name="distance">The distance of the first row from the start of the route.</param>
    public UnitGroup CreateArmy(Route route, bool direction, int count, float distance, Player owner)
    {
        var group = AddGroup();
        group.Init(++lists.lastGroupUniqueId, route, direction, needCount: 0, owner, isSentByEnemySkill: false, isSkeletons: false, sender: null);
        group.SetFlag(UnitGroup.GroupFlags.IsMinion | UnitGroup.GroupFlags.Closed, true);
        var lanes = route.spline.subSplines.Length;
        for (var i = 0; i < count; i++) group.AddUnit(i % lanes, distance - i / lanes * group.values.rowsOffset);
        return group;
    }

    /// <summary>
    /// Finds or creates a group for units that leave the group <paramref name="origin"/>. It has this route, direction and owner, and is otherwise
    /// like their previous group.
    /// </summary>
    /// <param name="news">Flags that the units get in addition to their previous ones.</param>
    public UnitGroup FindGroupWithSameRoute(UnitGroup origin, Route route, bool direction, Player owner, UnitGroup.GroupFlags news = 0)
    {
        foreach (var group in groups)
            if (group.route == route && group.direction == direction && group.owner == owner
                && group.closed && group.IsLike(origin, news)) return group;
        var created = AddGroup();
        created.Init(++lists.lastGroupUniqueId, origin, route, direction, owner, news);
        return created;
    }

    /// <summary>Transfers all groups of a player to another player.</summary>
    public void ChangeOwner(Player oldOwner, Player newOwner)
    {
        foreach (var group in groups)
        {
            if (group.owner != oldOwner) continue;
            if (group.rows.HasLostSource()) group.rows.Close();
            group.values.owner = newOwner.index;
        }
    }

    internal Unit SpawnUnit(UnitGroup group, int lane)
    {
        var unit = GetUnit(battle.currentState.units.Add(ref group.values.units));
        unit.Init(group, ++lists.lastUnitUniqueId, lane);
        return unit;
    }

    private float GetCold(float deltaTime)
    {
        var killSpeed = battle.parameters.weather.blizzardUnitKillSpeed;
        return killSpeed > 0 ? battle.environment.weather.GetBlizzardFactor() * deltaTime / killSpeed : 0;
    }

    private void FireUnits(float deltaTime)
    {
        foreach (var group in groups)
            foreach (var unit in group.units) unit.shooting.TryFire(deltaTime);
    }

    private void Remove(UnitGroup group)
    {
        battle.environment.OnGroupRemoving(group);
        battle.currentState.groups.Remove(ref lists.groups, group.slot);
    }

    private UnitGroup AddGroup() => GetGroup(battle.currentState.groups.Add(ref lists.groups));

    private bool IsAwaited(PointInfo from, Player sender)
    {
        foreach (var effect in from.modificators)
            if (effect.isWaitingForOrder && battle.players.InAlliance(effect.owner, sender)) return true;
        return false;
    }

    /// <summary>A group that is still leaving and can be extended.</summary>
    private UnitGroup? FindGroup(Route route, bool direction, Player owner, bool isSentByEnemySkill)
    {
        foreach (var group in groups)
            if (group.route == route && group.direction == direction && group.owner == owner
                && group.HasFlag(UnitGroup.GroupFlags.IsExpandable) && !group.closed && !group.isFake
                && group.HasFlag(UnitGroup.GroupFlags.IsSentByEnemySkill) == isSentByEnemySkill) return group;
        return null;
    }
}

/// <summary>
/// Remembers on which step of its lane (the part between two nodes) each unit was last found. The next search for the unit starts there. A wrong step
/// only makes the search slower, so the steps aren't part of the match's state, and several units can share an entry.
/// </summary>
internal sealed class LaneStepCache
{
    private const int Count = 1 << 13;

    private readonly ushort[] steps = new ushort[Count];

    public ref ushort this[int slot] => ref steps[slot & (Count - 1)];
}
