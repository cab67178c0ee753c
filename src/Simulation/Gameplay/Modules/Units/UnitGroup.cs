using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>A group of units on their way from one building to another.</summary>
public sealed partial class UnitGroup(Module module, int slot)
{
    /// <summary>The flags that units keep when they change to another group.</summary>
    private const GroupFlags Nature = GroupFlags.IsFake | GroupFlags.IsSkeleton | GroupFlags.IsSentByEnemySkill | GroupFlags.ExcludeFromTotalCount
        | GroupFlags.IgnoreBattleCoefficients | GroupFlags.GiveMorale | GroupFlags.AttacksEveryone | GroupFlags.ContainsClones
        | GroupFlags.IgnoredByTowers | GroupFlags.IgnoredBySkills;

    /// <summary>The slot of the group in the state. It is reused after the group is removed.</summary>
    public readonly int slot = slot;

    public Battle battle => module.battle;

    public ref Values values => ref battle.currentState.groups[slot];

    public Player owner => battle.players.GetByIndex(values.owner)!;

    public Route route => battle.routes.GetByIndex(values.route)!;

    public bool direction => HasFlag(GroupFlags.Direction);

    public PointInfo fromPoint => route.GetFrom(direction);

    public PointInfo toPoint => route.GetTo(direction);

    /// <summary>Whether no more units leave the building.</summary>
    public bool closed => HasFlag(GroupFlags.Closed);

    public bool isFake => HasFlag(GroupFlags.IsFake);

    /// <summary>The effect of a skill that determines how the group looks or moves, or null.</summary>
    public SkillModificatorInfoBase? shape => values.shape == 0 ? null : battle.skills.catalog.GetEffect(values.shape);

    public int countWithoutDead => values.count - values.deadCount;

    /// <summary>All units, including dead ones until their bodies disappear.</summary>
    public StateObjects<Unit, Unit.Values>.List units => module.GetUnits(values.units);

    /// <summary>Sends the units out of their building, row by row.</summary>
    public DepartingRows rows => new(this);

    public GroupProgress progress => new(this);

    public bool HasFlag(GroupFlags flags) => (values.groupFlags & flags) != 0;

    public void SetFlag(GroupFlags flags, bool value)
    {
        ref var all = ref values.groupFlags;
        all = value ? all | flags : all & ~flags;
    }

    /// <summary>Whether a player can see the group. It is hidden from other teams while all its units are invisible.</summary>
    public bool IsSeenBy(Player player)
    {
        if (battle.players.InAlliance(owner, player)) return true;
        foreach (var unit in units)
            if (!unit.visibility.invisible) return true;
        return values.count == 0;
    }

    /// <summary>Makes the group slowly pass the place where a unit has died.</summary>
    internal void SlowDownAt(Vector2 place)
    {
        values.lastFirePosition = place;
        values.lastOnFireTimer = battle.parameters.units.lastFireTimer;
    }

    /// <summary>Moves a unit from its current group to this one. The distance that the unit has covered doesn't change.</summary>
    public void InsertUnit(Unit unit)
    {
        var from = unit.group;
        if (from == this) return;
        from.Count(-1);
        Count(1);
        battle.currentState.units.Move(ref from.values.units, ref values.units, unit.slot);
        unit.values.group = slot;
    }

    /// <summary>Adds a new unit that doesn't come from a building.</summary>
    /// <param name="distance">The distance of the unit from the start of the route.</param>
    internal Unit AddUnit(int lane, float distance)
    {
        var unit = module.SpawnUnit(this, lane);
        unit.StandAt(distance);
        // a new unit has the weapon of the building at the start of the route, which can belong to another player
        unit.values.animation.weapon = unit.values.animation.newWeapon = owner.values.smithies.currentWeaponLevel;
        Count(1);
        return unit;
    }

    internal void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (owner.values.army.needUnfreezeAllClones) SetFlag(GroupFlags.ContainsClones, false);
        if (values.stunDuration > 0) values.stunDuration -= deltaTime;
        if (values.lastOnFireTimer > 0) values.lastOnFireTimer -= deltaTime;
        var distance = owner.strength.GetUnitsSpeed() * deltaTime;
        if (!closed) rows.Send(distance);
        new UnitMarch(module, this, deltaTime, distance).MoveUnits();
    }

    internal void Init(int uniqueId, Route route, bool direction, int needCount, Player? owner, bool isSentByEnemySkill,
        bool isSkeletons, Player? sender)
    {
        var from = route.GetFrom(direction);
        var units = battle.parameters.units;
        values = new()
        {
            uniqueId = uniqueId,
            route = route.index,
            owner = (owner ?? from.owner).index,
            sender = sender?.index ?? -1,
            fromPointInitialOwner = -1,
            needCount = needCount,
            rowsOffset = route.isFlying ? units.flyingRowsOffset : units.rowsOffset,
            splinesCount = Spline.Offset.LanesCount,
            groupSpeedCoefficient = 1,
            groupAttackCoefficient = 1,
            groupFlags = GroupFlags.IsExpandable | GroupFlags.GiveMorale | GroupFlags.FirstInside,
        };
        SetFlag(GroupFlags.Direction, direction);
        SetFlag(GroupFlags.IgnoreOwner, owner != null);
        SetFlag(GroupFlags.IsSentByEnemySkill, isSentByEnemySkill);
        SetFlag(GroupFlags.IsSkeleton, isSkeletons || from.type == PointInfo.Type.Graveyard);
        // The first row leaves at once.
        values.lastRowDistance = values.rowsOffset;
    }

    /// <summary>Initialises the group like another one, for units that are already on their way.</summary>
    internal void Init(int uniqueId, UnitGroup origin, Route route, bool direction, Player owner, GroupFlags news)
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
            groupFlags = (origin.values.groupFlags & Nature) | news | GroupFlags.Closed | GroupFlags.FirstInside,
        };
        SetFlag(GroupFlags.Direction, direction);
        battle.environment.OnGroupStarted(this);
    }

    internal bool IsLike(UnitGroup other, GroupFlags news)
    {
        ref var values = ref this.values;
        ref var others = ref other.values;
        return ((values.groupFlags ^ (others.groupFlags | news)) & Nature) == 0 && values.stunDuration == others.stunDuration
            && (values.groupSpeedCoefficient, values.groupAttackCoefficient) == (others.groupSpeedCoefficient, others.groupAttackCoefficient);
    }

    /// <summary>Notifies effects and creatures that the units are about to leave their building.</summary>
    internal void NotifyDeparture()
    {
        foreach (var effect in fromPoint.modificators) effect.OnUnitsMoved(this);
        battle.environment.OnGroupStarted(this);
    }

    /// <summary>Sets <see cref="shape"/>, unless the group already has one.</summary>
    internal void Dress(SkillModificatorInfoBase look)
    {
        if (shape == null) SetShape(look);
    }

    internal void SetShape(SkillModificatorInfoBase shape) => values.shape = battle.skills.catalog.IndexOf(shape);

    private void Count(int change)
    {
        values.needCount += change;
        values.spawnedCount += change;
        values.count += change;
    }
}

/// <summary>Estimates the arrival and the strength of a group.</summary>
public readonly struct GroupProgress(UnitGroup group)
{
    private ref UnitGroup.Values values => ref group.values;

    /// <summary>Seconds until the first moving unit arrives; infinite if none is moving.</summary>
    public float minTimeToTarget => Find(unit => unit.pace.timeToPoint, float.Min, float.PositiveInfinity);

    /// <summary>Seconds until the last moving unit arrives; 0 if none is moving.</summary>
    public float maxTimeToTarget => Find(unit => unit.pace.timeToPoint, float.Max, 0);

    /// <summary>The remaining distance of the first moving unit; infinite if none is moving.</summary>
    public float minDistanceToTarget => Find(unit => unit.pace.distanceToPoint, float.Min, float.PositiveInfinity);

    /// <summary>The size of the group for estimates. While units are still leaving, it is the average of those on their way and the total.</summary>
    public int aiProgressCount => group.closed ? values.count : (values.count + values.needCount) / 2;

    public float GetAiDamageValue() => group.owner.strength.wholeAttack * aiProgressCount;

    private float Find(Func<Unit, float> measure, Func<float, float, float> choose, float nobody)
    {
        if (values.stunDuration > 0) return nobody;
        var found = nobody;
        foreach (var unit in group.units)
            if (!unit.values.isDead && unit.pace.GetSpeed() > 0) found = choose(found, measure(unit));
        return found;
    }
}
