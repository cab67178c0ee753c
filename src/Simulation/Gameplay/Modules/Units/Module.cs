using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>All units on their way.</summary>
public sealed class Module : ModuleBase
{
    private readonly Shells<UnitGroup, UnitGroup.Values> groupShells;
    private readonly Shells<Unit, Unit.Values> unitShells;

    /// <summary>Somebody has sent a new group.</summary>
    public event Action<UnitGroup>? onSendGroup;

    public Module(Battle battle) : base(battle)
    {
        souls = new(battle);
        groupShells = new(battle.currentState.groups, slot => new UnitGroup(this, slot));
        unitShells = new(battle.currentState.units, slot => new Unit(this, slot));
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The souls of the fallen.</summary>
    public Souls souls { get; }

    /// <summary>All groups, in the order in which they were sent.</summary>
    public Shells<UnitGroup, UnitGroup.Values>.List groups => groupShells.In(lists.groups);

    /// <summary>How much a snowstorm takes in this tick from the life of a unit without any resistance.</summary>
    internal float cold { get; private set; }

    /// <summary>Whether any unit was armed in this tick. Mostly none is, and then nobody needs to be asked.</summary>
    internal bool hasArmedUnits { get; set; }

    internal LastSteps lastSteps { get; } = new();

    private ref BattleState.Lists lists => ref battle.currentState.lists.value;

    /// <summary>First all units move. Then towers and armed units look for targets among them.</summary>
    public override void AdvanceTick(float deltaTime)
    {
        cold = GetCold(deltaTime);
        hasArmedUnits = false;
        foreach (var player in battle.players.allPlayers) player.unitsMap.Clear();
        foreach (var group in groups)
        {
            group.AdvanceTick(deltaTime);
            if (group.closed && group.values.count < 1) Remove(group);
            battle.host.work.OnStep();
        }
        battle.towers.UpdateTowers();
        if (hasArmedUnits && battle.parameters.unitsAttack.enabled) FireUnits(deltaTime);
        souls.AdvanceTick(deltaTime);
    }

    public UnitGroup GetGroup(int slot) => groupShells[slot];

    public Unit GetUnit(int slot) => unitShells[slot];

    internal Shells<Unit, Unit.Values>.List GetUnits(in StateList list) => unitShells.In(list);

    /// <summary>The group with this number; none when it is gone.</summary>
    public UnitGroup? FindGroup(int uniqueId)
    {
        foreach (var group in groups)
            if (group.values.uniqueId == uniqueId) return group;
        return null;
    }

    /// <summary>The unit with this id; none when it is gone.</summary>
    public Unit? GetUnitById(UnitId id)
        => id != UnitId.Invalid && battle.currentState.units[id.slot].uniqueId == id.unitId ? GetUnit(id.slot) : null;

    /// <summary>Whether special rules and the effects on both buildings let the units go.</summary>
    public bool TestGoInternal(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
    {
        if (!from.owner.customRules.army.CanMoveUnits(from, to)) return false;
        foreach (var effect in from.modificators)
            if (!effect.OnPreUnitsMovedFrom(from, to, count, isSentByEnemySkill, sender)) return false;
        return CanCome(from, to, count, sender);
    }

    /// <summary>Whether the effects on a building let units in that come from another, whoever may leave that.</summary>
    public bool CanCome(PointInfo from, PointInfo to, int count, Player sender)
    {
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

    /// <summary>Puts a whole group on its way at once, row behind row. It takes no units from the building where the way begins.</summary>
    /// <param name="distance">How far along the way the first row stands.</param>
    public UnitGroup CreateArmy(Route route, bool direction, int count, float distance, Player owner)
    {
        var group = AddGroup();
        group.Init(++lists.lastGroupUniqueId, route, direction, needCount: 0, owner, isSentByEnemySkill: false, isSkeletons: false, sender: null);
        group.SetFlag(UnitGroup.GroupFlags.IsMinion | UnitGroup.GroupFlags.Closed, true);
        var lanes = route.spline.subSplines.Length;
        for (var i = 0; i < count; i++) group.AddUnit(i % lanes, distance - i / lanes * group.values.rowsOffset);
        return group;
    }

    /// <summary>The group for units that leave another one: somebody's who goes there in the same manner, or a new one.</summary>
    /// <param name="news">What the units are from now on, beside what they were.</param>
    public UnitGroup FindGroupWithSameRoute(UnitGroup origin, Route route, bool direction, Player owner, UnitGroup.GroupFlags news = 0)
    {
        foreach (var group in groups)
            if (group.route == route && group.direction == direction && group.owner == owner
                && group.closed && group.IsLike(origin, news)) return group;
        var created = AddGroup();
        created.Init(++lists.lastGroupUniqueId, origin, route, direction, owner, news);
        return created;
    }

    /// <summary>
    /// Hands the units of a defeated player to another. Those who are still in a building that the player has lost stay there,
    /// as after any other loss.
    /// </summary>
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

/// <summary>
/// On which step of its lane each unit was found last, by its slot. It is still there or close by, so nobody has to search the whole lane.
/// A wrong step only takes longer: that's why these are no part of the state, and units of very large armies may share one.
/// </summary>
internal sealed class LastSteps
{
    private const int Count = 1 << 13;

    private readonly ushort[] steps = new ushort[Count];

    public ref ushort this[int slot] => ref steps[slot & (Count - 1)];
}
