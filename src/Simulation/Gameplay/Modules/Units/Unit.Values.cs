using KX;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>There are thousands of these, and each snapshot copies them all: what can be found elsewhere doesn't belong here.</summary>
    public struct Values
    {
        public int uniqueId;

        /// <summary>The slot of its group.</summary>
        public int group;
        public int route;
        public UnitFlags unitFlags;
        public Vector2 position;
        public Vector2 prevPosition;

        /// <summary>Above the ground, for units that fly.</summary>
        public float height;

        /// <summary>Along the first lane, from where its way began.</summary>
        public float currentDistance;
        public float initDistance;

        /// <summary>To the side of its lane.</summary>
        public float routeSideShift;

        // What changes the strength and the speed. Those marked * are set anew in every tick.
        public float attackCoefficient;
        public float speedCoefficient;
        public float areaSpeedCoefficient; // *
        public float skillSlowdownCoefficient; // *
        public float blindSpotSpeedCoefficient; // *
        public float zoneSlowdownCoefficient;

        public float health;
        public float blizzardHealth;
        public float blizzardEffectResistanceFactor;
        public float freezeTimer;

        /// <summary>While it is above 0 the unit creeps past a fallen comrade.</summary>
        public float lastOnFireTimer;

        /// <summary>For the living: until others see the unit again. For the dead: until the body is gone.</summary>
        public float invisibleTimer;
        public float invisibilityFadeoutDuration;

        /// <summary>How far tall grass hides the unit: 1 is fully.</summary>
        public float grassAlpha;

        public UnitAnimationState animation;
        public AttackData attackData;
        public AttackValues attackValues;
        public DeadBody deadBody;

        // How far the body will fly.
        public float killBombRange;
        public float killBulletRange;

        /// <summary>So that no two units step alike.</summary>
        public int spawnTickOffsetRandom;
        public float spawnOffsetRandom;

        /// <summary>How far morale has drawn the unit into its lane.</summary>
        public float currentOffsetMoraleFactor;
        public float scaleFactor;
        public long spawnTick;
        public long deadTick;
        public int originOwner;
        public int positiveSkillsCount;
        public int negativeSkillsCount;

        /// <summary>What the map does where the unit stands.</summary>
        public ZoneType zone;
        public ZoneType skillZoneFlags;

        // Weapons of a forge that skills lend.
        public sbyte actualAdditionalSmithyLevel;
        public sbyte additionalSmithyLevel; // *
        public sbyte fixedAdditionalSmithyLevel;

        public byte splineIndex;

        /// <summary>Where the unit looks: 0 is up, the others follow clockwise up to 7.</summary>
        public byte orientation;

        /// <summary>Where its body walks.</summary>
        public byte animationOrientation;
        public byte ignoreSkillUnitsFilter;
        public bool ignoredByTowers;
        public bool isDead;
    }

    [Flags]
    public enum UnitFlags
    {
        None = 0,

        /// <summary>It walks its route from the beginning to the end.</summary>
        Direction = 1,

        /// <summary>A tower has chosen it.</summary>
        Targeted = 2,
        IsInBlindSpot = 64,
        ShowSos = 128,
        IsDisarmed = 256,
        SkillSpecialFlag = 512,
        ShowTargetAmount = 1024,
    }

    /// <summary>Whether the unit can shoot at others.</summary>
    public struct AttackData
    {
        public bool canAttack;
        public bool attack360;

        /// <summary>-1: without end.</summary>
        public float canAttackTimer;
        public float speedFactorOnAttackState;
    }

    /// <summary>The shot at hand.</summary>
    public struct AttackValues
    {
        public UnitId targetID;
        public float deathDelayTimer;
        public float attackTimer;
        public float shootDelayTimer;
        public float moveDelayTimer;
        public float range;
        public int orientation;
    }

    /// <summary>The flight of a body.</summary>
    public struct DeadBody
    {
        public bool moveDeadBody;

        /// <summary>From 0 to 1.</summary>
        public float moveDeadBodyTimer;
        public float moveDeadBodySpeed;
        public float killBombMultiplier;
        public Vector2 moveDeadBodyKillSourcePoint;
        public Vector2 moveDeadBodyKillTargetPoint;
    }
}
