using KX;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Database.Skills;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// One soldier on its way from building to building. Each of its parts, such as <see cref="pace"/>, knows one thing about it. The
/// parts hold nothing themselves, so it costs nothing to ask for them.
/// </summary>
public sealed partial class Unit(Module module, int slot) : IMoraleChangeSource, IModifiable
{
    /// <summary>How many seconds a body lies where it fell.</summary>
    private const float BodyTime = 10;

    /// <summary>The unit's place among the records of all units. Another may get it after this one is gone.</summary>
    public readonly int slot = slot;

    public Battle battle => module.battle;

    public ref Values values => ref battle.currentState.units[slot];

    public UnitGroup group => module.GetGroup(values.group);

    public Player owner => group.owner;

    public UnitId id => new(slot, values.uniqueId);

    public Vector2 position => values.position;

    /// <summary>How high the unit is above the ground. Its position has that already.</summary>
    public float height => GetHeight(values.currentDistance) + (hold.holder?.GetHeight(values) ?? 0);

    public UnitPace pace => new(this);

    public UnitVisibility visibility => new(this);

    public UnitWeapon weapon => new(this);

    public UnitShooting shooting => new(this);

    public UnitHold hold => new(this);

    public UnitMarks marks => new(this);

    /// <summary>Whether others can aim at the unit: towers, armed units and creatures alike.</summary>
    public bool isInSight => values is { isDead: false, blindSpotTicks: 0 } && !hold.isOutOfReach && !visibility.invisible;

    /// <summary>Prepares a new unit at the start of its way. The order of what is drawn by chance is part of the rules.</summary>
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

    /// <summary>Puts the unit at a place of its way, as if it had come there.</summary>
    internal void StandAt(float distance)
    {
        ref var values = ref this.values;
        values.currentDistance = float.Max(distance, 0);
        values.position = values.prevPosition = group.route.spline.GetPosition(values.splineIndex, values.currentDistance, group.direction);
    }

    /// <summary>How high the way is when the unit has come so far.</summary>
    internal float GetHeight(float distance)
        => group is { route.isFlying: true, shape: PointsFlyingUnits { flyingInArc: true } thrown } ? thrown.GetArcHeight(this, distance)
        : group.route.GetHeight(distance);

    /// <summary>Lets the unit die, whatever it dies of.</summary>
    /// <param name="killSourcePoint">The place from which the body flies away.</param>
    /// <param name="flight">How many times as far as usual the body flies.</param>
    /// <returns>False when it was dead already, or when a skill has saved it.</returns>
    public bool Kill(PlayerStatistic.Key reason, Vector2 killSourcePoint, SoulEffect effect = SoulEffect.None, bool noSoul = false,
        float flight = 1)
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
        if (effect is not (SoulEffect.ElectroShock or SoulEffect.FireDeath)) group.CreepPast(values.position);
        values.deadBody.Throw(values, killSourcePoint, effect, flight, battle);
        if (!group.isFake) CountLoss(owner, reason);
        return true;
    }

    /// <summary>Lets the unit die by a skill, whose caster has one kill more.</summary>
    /// <inheritdoc cref="Kill"/>
    public bool KillBySkill(Player killer, SkillModificatorInfoBase by, Vector2 killSourcePoint = default, SoulEffect effect = SoulEffect.None,
        bool noSoul = false)
    {
        var flight = (by as IModifiableEffectRangeMultiplier)?.effectRangeMultiplier ?? 1;
        if (!Kill(PlayerStatistic.Key.UnitsDeadBySkills, killSourcePoint, effect, noSoul, flight)) return false;
        if (!group.isFake) SkillKills.Count(killer, by, owner, 1);
        return true;
    }

    /// <summary>
    /// Takes the unit away without a death, since a skill has made something else of it. Nobody may call this while units march: that goes from each
    /// unit to the next one, which must still be there.
    /// </summary>
    internal void Vanish()
    {
        marks.Clear();
        var from = group;
        from.values.count--;
        battle.currentState.units.Remove(ref from.values.units, slot);
    }

    /// <summary>Lets the unit stand still for a while, as everybody sees.</summary>
    internal void Freeze(float duration, SkillEffectInfo.EffectType halo)
    {
        ref var values = ref this.values;
        values.invisibleTimer = 0;
        values.freezeTimer = duration;
        values.halos.Remove(values.freezeHaloType); // of an earlier frost: the unit thaws only once
        values.freezeHaloType = halo;
        values.halos.Add(halo);
    }

    /// <summary>Takes from the unit all that skills have done to it, as far as that can be undone.</summary>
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

    /// <summary>Frees the unit of everything, even of the plague, which would spread again otherwise.</summary>
    internal void Heal()
    {
        Dispel();
        while (marks.Find<PointsPlague>() is { } plague) marks.Remove(plague);
        values.halos.Remove(SkillEffectInfo.EffectType.Plague);
    }

    /// <summary>Takes from the unit its weapon, and all that skills have done to it.</summary>
    /// <param name="attackCoefficient">How hard the unit still hits.</param>
    public void Disarm(float attackCoefficient)
    {
        Heal();
        values.isDisarmed = true;
        values.attackCoefficient = attackCoefficient;
    }

    /// <summary>Lets the unit walk and fight for another player from now on.</summary>
    internal void ChangeSide(Player player)
    {
        var from = group;
        module.FindGroupWithSameRoute(from, from.route, from.direction, player).InsertUnit(this);
    }

    /// <summary>Lets the unit go on among doubles: until nobody else is left, it takes no other soldier's place.</summary>
    internal void JoinClones()
    {
        var from = group;
        module.FindGroupWithSameRoute(from, from.route, from.direction, from.owner, UnitGroup.GroupFlags.ContainsClones).InsertUnit(this);
    }

    /// <summary>Lets the unit turn round and walk back.</summary>
    internal void Reverse()
    {
        var (from, route) = (group, group.route);
        module.FindGroupWithSameRoute(from, route, !from.direction, from.owner).InsertUnit(this);
        values.currentDistance = route.spline.length - values.currentDistance;
    }

    public MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Unit;

    public Vector2 GetMoraleChangeSourcePosition() => values.position;

    /// <summary>Counts the unit as lost. An illusion dies like everybody else, but nobody has lost anything by it.</summary>
    private static void CountLoss(Player owner, PlayerStatistic.Key reason)
    {
        if (owner.info.isNeutral) return;
        owner.stats.Add(reason, 1);
        owner.energy.OnUnitLost(1, reason, true);
        owner.army.SubtractUnits(1);
    }

    /// <summary>Lets the soul fly to the graveyard, if the map has one that takes it. Otherwise, as with illusions, it is only to be seen.</summary>
    private void ReleaseSoul(Player owner, SoulEffect effect)
    {
        if (!group.isFake && battle.units.souls.Gather(values.position, 1)) return;
        if (group.isFake || battle.gameplay.graveyard?.graveyardModule.RegisterSpaceAreaSoul(values.position, owner, effect) != true)
            battle.view.OnUnitKilled(this, effect);
    }
}
