using System.Runtime.CompilerServices;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What all buildings share: an owner, the units inside, fights, upgrades and timers.</summary>
public sealed partial class BaseModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.baseValues;

    public struct Values
    {
        public float value;

        /// <summary>Where counts are summed up, those of this building count only in part.</summary>
        public float valueVisualDivider;
        public int maxValueNeutral;
        public PointInfo.Type type;

        /// <summary>See <see cref="BuildingCatalog"/>.</summary>
        public int building;
        public int owner;
        public int oldOwner;

        // What effects do to the defence.
        public float personalDefenceValue;
        public float flyingTowerDefenseCoefficient;
        public float suppressDefenseCoefficient;

        /// <summary>By so many levels skills have made the forges of its owner better here, for one tick.</summary>
        public sbyte additionalSmithyLevel;

        /// <summary>Of the units that leave.</summary>
        public sbyte weapon;

        public long lastCatchTick;
        public UpgradeData upgradeData;
        public int disabledByModCount;
        public float freezeTimer;
        public bool frozen;
        public float dominationTimer;

        // The fight for the building.
        public float attackTimer;
        public float lostDefenders;

        /// <summary>For special rules that look at the losses of some seconds.</summary>
        public LostDefendersCounter lostDefendersCounter;
        public float lostAttackerSouls;
        public float lostDefenderSouls;
        public Attackers attackers;

        // Its flames.
        public float firePercent;
        public float fireTimer;
        public float startAttackValue;

        public RandomGenerator randomGenerator;
    }

    /// <summary>A building that is becoming another.</summary>
    public struct UpgradeData
    {
        public bool upgrading;

        /// <summary>From 0 to 1.</summary>
        public float upgradingProgress;
        public float upgradingTime;
        public int upgradeResult;
        public int upgradeResultOwner;
    }

    public struct LostDefendersCounter
    {
        public float count;
        public float timer;
    }

    public struct AttackData
    {
        public long lastAttackTick;
        public bool isAttacking;
    }

    /// <summary>By the index of the player.</summary>
    [InlineArray(PlayersModule.MaxPlayersCount)]
    public struct Attackers
    {
        private AttackData first;
    }
}
