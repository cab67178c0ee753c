using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>What changes about a unit. Each snapshot copies thousands of these: what can be found elsewhere doesn't belong here.</summary>
    public struct Values
    {
        public int uniqueId;

        /// <summary>The slot of its group.</summary>
        public int group;
        public Vector2 position;
        public Vector2 prevPosition;

        /// <summary>How far the unit has come, measured along the first lane.</summary>
        public float currentDistance;

        public float attackCoefficient;
        public float speedCoefficient;

        /// <summary>By how many times skills have made it larger. It is only to be seen.</summary>
        public float scaleFactor;

        // Factors that hold for one tick: whatever causes them sets them again.
        public float areaSpeedCoefficient;
        public float skillSlowdownCoefficient;
        public float blindSpotSpeedCoefficient;
        public float zoneSlowdownCoefficient;
        public ZoneType areaZoneFlags;

        public float health;
        public float blizzardHealth;
        public float blizzardEffectResistanceFactor;
        public float freezeTimer;

        /// <summary>While it is above 0 the unit creeps past a fallen comrade.</summary>
        public float lastOnFireTimer;

        /// <summary>For the living: until others see the unit again. For the dead: until the body is gone.</summary>
        public float invisibleTimer;
        public float invisibilityFadeinDuration;

        /// <summary>How far tall grass hides the unit: 1 is fully.</summary>
        public float grassAlpha;

        public UnitAnimationState animation;
        public UnitShooting.AttackData attackData;
        public UnitShooting.AttackValues attackValues;
        public DeadBody deadBody;

        // How far the body will fly.
        public float killBombRange;
        public float killBulletRange;

        /// <summary>Shifts the movements of the unit, so that no two step alike.</summary>
        public int spawnTickOffsetRandom;
        public int spawnTick;
        public int deadTick;

        /// <summary>How far the unit walks beside its lane, to the right and up.</summary>
        public float spawnOffsetRandom;

        /// <summary>How far morale has drawn the unit into its lane.</summary>
        public float currentOffsetMoraleFactor;

        /// <summary>What the map and skills do where the unit stands.</summary>
        public ZoneType zone;

        /// <summary>What skills do to the unit wherever it goes.</summary>
        public ZoneType skillZoneFlags;

        /// <summary>By how many levels skills have made the weapon better: the sum of the two below, as of the last tick.</summary>
        public sbyte actualAdditionalSmithyLevel;

        /// <summary>The levels that skills give for one tick.</summary>
        public sbyte additionalSmithyLevel;
        public sbyte fixedAdditionalSmithyLevel;

        public byte splineIndex;

        /// <summary>Where the unit looks: 0 is up, the others follow clockwise up to 7.</summary>
        public byte orientation;

        /// <summary>Where the unit's body walks.</summary>
        public byte animationOrientation;
        public bool isDead;

        /// <summary>How many more skills have helped the unit for good than harmed it. Computer players look at it.</summary>
        public sbyte positiveSkillsCount;

        /// <summary>Whether a tower has chosen the unit.</summary>
        public bool targeted;

        /// <summary>For how many ticks no tower finds the unit: what hides it there does so again and again.</summary>
        public byte blindSpotTicks;

        /// <summary>Whether the unit has lost its weapon, and with it what morale and skills gave it.</summary>
        public bool isDisarmed;

        /// <summary>The glow that goes when the unit thaws.</summary>
        public SkillEffectInfo.EffectType freezeHaloType;
        public Halos halos;
        public UnitHold.Values hold;

        /// <summary>The number of the effect that has turned the unit round last.</summary>
        public int lastReverseSkillId;
        public StateList marks;
    }
}

/// <summary>The flight of a body from where the unit fell, in the first moments of the time that it lies there.</summary>
public struct DeadBody
{
    public Vector2 moveDeadBodyKillTargetPoint;

    /// <summary>Flights a second; 0 for a body that stays where it is.</summary>
    public float moveDeadBodySpeed;

    /// <summary>The height of the arc.</summary>
    public float killBombMultiplier;

    /// <param name="source">The place from which the body flies away.</param>
    /// <param name="flight">How many times as far as usual it flies.</param>
    internal void Throw(in Unit.Values unit, Vector2 source, SoulEffect effect, float flight, Battle battle)
    {
        var units = battle.parameters.units;
        if (effect == SoulEffect.FireDeath)
            Throw(unit.position, source, flight * unit.killBombRange, units.killBombSpeed, units.killBombMultiplier, battle.random);
        else if (effect != SoulEffect.ElectroShock)
            Throw(unit.position, source, flight * unit.killBulletRange, units.killBulletSpeed, units.killBulletMultiplier, battle.random);
    }

    private void Throw(Vector2 position, Vector2 source, float range, float speed, Vector2 heights, RandomModule random)
    {
        var height = random.GetFloat(heights.x, heights.y);
        if (range <= 0) return;
        moveDeadBodyKillTargetPoint = position + (position - source).normalized * range;
        moveDeadBodySpeed = speed;
        killBombMultiplier = height;
    }
}

/// <summary>
/// The glows by which everybody sees what skills have done to a unit. Some stay with it until they are taken away, others only as
/// long as it stands in an area.
/// </summary>
public struct Halos
{
    // One bit for each kind.
    private ushort lasting;
    private ushort near;
    private ushort nearNext;

    public readonly bool isEmpty => (lasting | near) == 0;

    public readonly bool Has(SkillEffectInfo.EffectType type) => ((lasting | near) & BitOf(type)) != 0;

    public void Add(SkillEffectInfo.EffectType type) => lasting |= BitOf(type);

    internal void Remove(SkillEffectInfo.EffectType type) => lasting &= (ushort)~BitOf(type);

    internal void KeepOnly(SkillEffectInfo.EffectType type) => lasting &= BitOf(type);

    /// <summary>Adds a glow for one tick. An area gives it anew in each.</summary>
    internal void AddNear(SkillEffectInfo.EffectType type) => nearNext |= BitOf(type);

    internal void AdvanceTick() => (near, nearNext) = (nearNext, 0);

    private static ushort BitOf(SkillEffectInfo.EffectType type)
        => type == SkillEffectInfo.EffectType.None ? (ushort)0 : (ushort)(1 << (int)type);
}
