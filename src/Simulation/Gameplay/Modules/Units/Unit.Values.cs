using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>
    /// The state of a unit. Thousands of these are copied for each stored state, so data that can be found elsewhere doesn't belong here.
    /// </summary>
    public struct Values
    {
        public int uniqueId;

        /// <summary>The slot of its group.</summary>
        public int group;
        public Vector2 position;
        public Vector2 prevPosition;

        /// <summary>The distance covered, measured along the first lane of the route, whichever lane the unit uses.</summary>
        public float currentDistance;

        public float attackCoefficient;
        public float speedCoefficient;

        /// <summary>The scale of the unit caused by skills, for display only.</summary>
        public float scaleFactor;

        // Factors that apply for a single tick. Effects that last longer set them again in each tick.
        public float areaSpeedCoefficient;
        public float skillSlowdownCoefficient;
        public float blindSpotSpeedCoefficient;
        public float zoneSlowdownCoefficient;
        public ZoneType areaZoneFlags;

        public float health;
        public float blizzardHealth;
        public float blizzardEffectResistanceFactor;
        public float freezeTimer;

        /// <summary>For how many more seconds the unit moves slowly, because a unit of its group has died nearby.</summary>
        public float lastOnFireTimer;

        /// <summary>For a living unit: seconds until it is fully visible again. For a dead one: seconds until its body disappears.</summary>
        public float invisibleTimer;
        public float invisibilityFadeinDuration;

        /// <summary>How much tall grass hides the unit, up to 1.</summary>
        public float grassAlpha;

        public UnitAnimationState animation;
        public UnitShooting.AttackData attackData;
        public UnitShooting.AttackValues attackValues;
        public DeadBody deadBody;

        // How far the body will be thrown by an explosion, and by most other causes of death.
        public float killBombRange;
        public float killBulletRange;

        /// <summary>An offset for the unit's animation, so that units don't move in sync.</summary>
        public int spawnTickOffsetRandom;
        public int spawnTick;
        public int deadTick;

        /// <summary>The unit's offset from its lane, to the right and up.</summary>
        public float spawnOffsetRandom;

        /// <summary>How much high morale has drawn the unit towards its lane, from 0 to 1.</summary>
        public float currentOffsetMoraleFactor;

        /// <summary>The effects of the map and of skills at the unit's position.</summary>
        public ZoneType zone;

        /// <summary>The effects of skills that move with the unit.</summary>
        public ZoneType skillZoneFlags;

        /// <summary>The number of weapon levels added by skills: the sum of the next two fields in the previous tick.</summary>
        public sbyte actualAdditionalSmithyLevel;

        /// <summary>The weapon levels that skills add for a single tick.</summary>
        public sbyte additionalSmithyLevel;
        public sbyte fixedAdditionalSmithyLevel;

        public byte splineIndex;

        /// <summary>The direction that the unit faces, clockwise from 0 (up) to 7.</summary>
        public byte orientation;

        /// <summary>The direction in which the unit is drawn. While it turns to look for targets, this is the direction in which it walks.</summary>
        public byte animationOrientation;
        public bool isDead;

        /// <summary>The number of permanent effects that help the unit, minus those that harm it. Used by computer players.</summary>
        public sbyte positiveSkillsCount;

        /// <summary>Whether a tower or a toad aims at the unit.</summary>
        public bool targeted;

        /// <summary>While this is above 0, towers, armed units and creatures can't target the unit.</summary>
        public byte blindSpotTicks;

        /// <summary>Whether a skill has taken the unit's weapon.</summary>
        public bool isDisarmed;

        /// <summary>The glow that disappears when the unit is no longer frozen.</summary>
        public SkillEffectInfo.EffectType freezeHaloType;
        public Halos halos;
        public MovementOverride.Values hold;

        /// <summary>The id of the effect that has last turned the unit around, or made it flee.</summary>
        public int lastReverseSkillId;
        public StateList marks;
    }
}

/// <summary>The flight of a body away from the place of death.</summary>
public struct DeadBody
{
    public Vector2 moveDeadBodyKillTargetPoint;

    /// <summary>1 divided by the duration of the flight in seconds; 0 for a body that stays in place.</summary>
    public float moveDeadBodySpeed;

    /// <summary>The height of the arc.</summary>
    public float killBombMultiplier;

    /// <param name="source">The position that the body is thrown away from.</param>
    /// <param name="flight">A factor for the distance of the flight.</param>
    internal void Throw(in Unit.Values unit, Vector2 source, DeathCause effect, float flight, Battle battle)
    {
        var units = battle.parameters.units;
        if (effect == DeathCause.FireDeath)
            Throw(unit.position, source, flight * unit.killBombRange, units.killBombSpeed, units.killBombMultiplier, battle.random);
        else if (effect != DeathCause.ElectroShock)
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
/// The glows that show the effects of skills on a unit. Some last until they are removed, others only while the unit is in an area.
/// </summary>
public struct Halos
{
    // One bit for each type of glow.
    private ushort lasting;
    private ushort near;
    private ushort nearNext;

    public readonly bool isEmpty => (lasting | near) == 0;

    public readonly bool Has(SkillEffectInfo.EffectType type) => ((lasting | near) & BitOf(type)) != 0;

    public void Add(SkillEffectInfo.EffectType type) => lasting |= BitOf(type);

    internal void Remove(SkillEffectInfo.EffectType type) => lasting &= (ushort)~BitOf(type);

    internal void KeepOnly(SkillEffectInfo.EffectType type) => lasting &= BitOf(type);

    /// <summary>Adds a glow for one tick. A skill renews it in each tick while the unit is in its area.</summary>
    internal void AddNear(SkillEffectInfo.EffectType type) => nearNext |= BitOf(type);

    internal void AdvanceTick() => (near, nearNext) = (nearNext, 0);

    private static ushort BitOf(SkillEffectInfo.EffectType type)
        => type == SkillEffectInfo.EffectType.None ? (ushort)0 : (ushort)(1 << (int)type);
}
