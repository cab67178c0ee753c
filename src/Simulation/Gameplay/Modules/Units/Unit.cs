using KX;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Database.Skills;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// A unit on its way from one building to another. Parts such as <see cref="pace"/> only refer to the unit, so they are cheap to create.
/// </summary>
public sealed partial class Unit(Module module, int slot) : IMoraleChangeSource, IModifiable
{
    /// <summary>For how many seconds a body remains.</summary>
    private const float BodyTime = 10;

    /// <summary>The slot of the unit in the state. It is reused after the unit is removed.</summary>
    public readonly int slot = slot;

    public Battle battle => module.battle;

    public ref Values values => ref battle.currentState.units[slot];

    public UnitGroup group => module.GetGroup(values.group);

    public Player owner => group.owner;

    public UnitId id => new(slot, values.uniqueId);

    public Vector2 position => values.position;

    /// <summary>The height above the ground. It is already included in the position.</summary>
    public float height => GetHeight(values.currentDistance) + (hold.controller?.GetHeight(values) ?? 0);

    public UnitPace pace => new(this);

    public UnitVisibility visibility => new(this);

    public UnitWeapon weapon => new(this);

    public UnitShooting shooting => new(this);

    public MovementOverride hold => new(this);

    public UnitMarks marks => new(this);

    /// <summary>Whether towers, armed units and toads can target the unit.</summary>
    public bool isTargetable => values is { isDead: false, blindSpotTicks: 0 } && !hold.isOutOfReach && !visibility.invisible;

    /// <summary>Initialises a new unit at the start of its route. Replays depend on the order in which the random numbers are drawn.</summary>
    internal void Init(UnitGroup group, int uniqueId, int lane)
    {
        var random = battle.random;
        var parameters = battle.parameters.units;
        var resistance = battle.parameters.weather.blizzardUnitKillFactor;
        var (place, weapon) = (group.fromPoint.position, group.fromPoint.garrison.values.weapon);
        values = new()
        {
            uniqueId = uniqueId,
            group = group.slot,
            splineIndex = (byte)lane,
            currentDistance = group.values.initPosition,
            position = place,
            prevPosition = place,
            attackCoefficient = 1,
            speedCoefficient = 1,
            scaleFactor = 1,
            areaSpeedCoefficient = 1,
            skillSlowdownCoefficient = 1,
            blindSpotSpeedCoefficient = 1,
            zoneSlowdownCoefficient = 1,
            health = 1,
            blizzardHealth = 1,
            animation = new() { weapon = weapon, newWeapon = weapon },
            spawnTick = (int)battle.tick,
            killBombRange = random.GetFloat(parameters.killBombRange.x, parameters.killBombRange.y),
            killBulletRange = random.GetFloat(parameters.killBulletRange.x, parameters.killBulletRange.y),
            spawnTickOffsetRandom = -random.GetInt(0, group.owner.race.unit.moveFramesCount),
            spawnOffsetRandom = random.GetFloat(-1, 1) * parameters.positionRandomOffset,
            blizzardEffectResistanceFactor = random.GetFloat(resistance.x, resistance.y),
        };
    }

    /// <summary>Places the unit on its route, as if it had walked there.</summary>
    internal void StandAt(float distance)
    {
        ref var values = ref this.values;
        values.currentDistance = float.Max(distance, 0);
        values.position = values.prevPosition = group.route.spline.GetPosition(values.splineIndex, values.currentDistance, group.direction);
    }

    /// <summary>The height above the ground at which the unit flies at this distance along its route; 0 if it walks.</summary>
    internal float GetHeight(float distance)
        => group is { route.isFlying: true, shape: PointsFlyingUnits { flyingInArc: true } thrown } ? thrown.GetArcHeight(this, distance)
        : group.route.GetHeight(distance);

    /// <param name="killSourcePoint">The position that the body is thrown away from.</param>
    /// <param name="flight">A factor for the distance that the body is thrown.</param>
    /// <returns>False if the unit was already dead, or a skill has saved it.</returns>
    public bool Kill(PlayerStatistic.Key reason, Vector2 killSourcePoint, DeathCause effect = DeathCause.None, bool noSoul = false, float flight = 1)
    {
        ref var values = ref this.values;
        if (values.isDead || marks.Protect()) return false;
        var owner = this.owner;
        marks.OnDeath();
        if (!noSoul) ReleaseSoul(owner, effect);
        values.targeted = false;
        values.hold = default;
        values.isDead = true;
        values.deadTick = (int)battle.tick;
        values.invisibleTimer = BodyTime;
        group.values.deadCount++;
        battle.view.PlaySound(owner.race.audioUnitDeath, owner, values.position);
        if (effect is not (DeathCause.ElectroShock or DeathCause.FireDeath)) group.SlowDownAt(values.position);
        values.deadBody.Throw(values, killSourcePoint, effect, flight, battle);
        if (!group.isFake) CountLoss(owner, reason);
        return true;
    }

    /// <summary>Kills the unit by a skill, and credits the kill to its caster.</summary>
    /// <inheritdoc cref="Kill"/>
    public bool KillBySkill(Player killer, SkillModificatorInfoBase by, Vector2 killSourcePoint = default, DeathCause effect = DeathCause.None,
        bool noSoul = false)
    {
        var flight = (by as IModifiableEffectRangeMultiplier)?.effectRangeMultiplier ?? 1;
        if (!Kill(PlayerStatistic.Key.UnitsDeadBySkills, killSourcePoint, effect, noSoul, flight)) return false;
        if (!group.isFake) SkillKills.Count(killer, by, owner, 1);
        return true;
    }

    /// <summary>
    /// Removes the unit without a death. Must not be called while units move, since the loop over them could continue with the removed unit.
    /// </summary>
    internal void Vanish()
    {
        marks.Clear();
        var from = group;
        from.values.count--;
        battle.currentState.units.Remove(ref from.values.units, slot);
    }

    /// <summary>Freezes the unit for some time, with a visible glow.</summary>
    internal void Freeze(float duration, SkillEffectInfo.EffectType halo)
    {
        ref var values = ref this.values;
        values.invisibleTimer = 0;
        values.freezeTimer = duration;
        values.halos.Remove(values.freezeHaloType); // otherwise the glow of an earlier freeze would never be removed
        values.freezeHaloType = halo;
        values.halos.Add(halo);
    }

    /// <summary>Removes most effects of skills from the unit.</summary>
    public void Dispel()
    {
        ref var values = ref this.values;
        values.attackCoefficient = values.speedCoefficient = values.areaSpeedCoefficient = values.scaleFactor = 1;
        values.freezeTimer = values.invisibleTimer = 0;
        values.skillZoneFlags = ZoneType.None;
        values.positiveSkillsCount = 0;
        values.halos.KeepOnly(SkillEffectInfo.EffectType.Plague);
        marks.Dispel();
    }

    /// <summary>Removes the same effects as <see cref="Dispel"/>, and also the plague, which would otherwise spread again.</summary>
    internal void Heal()
    {
        Dispel();
        while (marks.Find<PointsPlague>() is { } plague) marks.Remove(plague);
        values.halos.Remove(SkillEffectInfo.EffectType.Plague);
    }

    /// <summary>Removes the unit's weapon and most effects of skills.</summary>
    /// <param name="attackCoefficient">The remaining attack factor of the unit.</param>
    public void Disarm(float attackCoefficient)
    {
        Heal();
        values.isDisarmed = true;
        values.attackCoefficient = attackCoefficient;
    }

    /// <summary>Changes the owner of the unit.</summary>
    internal void SetOwner(Player player)
    {
        var from = group;
        module.FindGroupWithSameRoute(from, from.route, from.direction, player).InsertUnit(this);
    }

    /// <summary>
    /// Moves the unit to a group with <see cref="UnitGroup.GroupFlags.ContainsClones"/>, which doesn't count towards the limit of the army.
    /// </summary>
    internal void MoveToCloneGroup()
    {
        var from = group;
        module.FindGroupWithSameRoute(from, from.route, from.direction, from.owner, UnitGroup.GroupFlags.ContainsClones).InsertUnit(this);
    }

    /// <summary>Turns the unit around, so that it walks back.</summary>
    internal void Reverse()
    {
        var (from, route) = (group, group.route);
        module.FindGroupWithSameRoute(from, route, !from.direction, from.owner).InsertUnit(this);
        values.currentDistance = route.spline.length - values.currentDistance;
    }

    public MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Unit;

    public Vector2 GetMoraleChangeSourcePosition() => values.position;

    /// <summary>Adds the unit to the losses of its owner.</summary>
    private static void CountLoss(Player owner, PlayerStatistic.Key reason)
    {
        if (owner.info.isNeutral) return;
        owner.stats.Add(reason, 1);
        owner.energy.OnUnitLost(1, reason, true);
        owner.army.SubtractUnits(1);
    }

    /// <summary>
    /// Releases the soul of a killed unit. A nearby skill can collect it, otherwise it goes to the graveyard. If neither takes the soul, it is only
    /// displayed, like the souls of illusions.
    /// </summary>
    private void ReleaseSoul(Player owner, DeathCause effect)
    {
        if (!group.isFake && battle.units.souls.Collect(values.position, 1)) return;
        if (group.isFake || battle.gameplay.graveyard?.graveyardModule.RegisterSpaceAreaSoul(values.position, owner, effect) != true)
            battle.view.OnUnitKilled(this, effect);
    }
}
