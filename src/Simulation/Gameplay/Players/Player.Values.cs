using System.Runtime.CompilerServices;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>A new record holds the values with which a player begins.</summary>
    public struct Values()
    {
        public StatisticValues stats;
        public bool winner;
        public PassiveSkillsState passiveSkills = new();
        public ManualMorale manualMorale = new();

        /// <summary>Out of the match.</summary>
        public bool dead;

        /// <summary>Victory, defeat or draw stands.</summary>
        public bool ended;

        /// <summary>The rules of winning can't defeat this player.</summary>
        public bool isInvincible;

        /// <summary>Only doubles made by skills are left: they become real.</summary>
        public bool needUnfreezeAllClones;
        public bool hasAnyActionComplete;
        public bool enableUnitsMoving = true;
        public bool enableUpgrades = true;
        public bool ignoreMorale;
        public bool ignoreSmithies;
        public bool disableSkillEnergyCollecting;

        public float unitsSpeed;
        public int currentUnitsCount;
        public int currentClonedUnitsCount;
        public int currentUnitsMaxCount;
        public int kills;

        /// <summary>How many forges work for the player.</summary>
        public sbyte smithyCount;

        /// <summary>What they make of the army's weapons: 0 without forges, or when they don't count.</summary>
        public sbyte currentWeaponLevel;

        public float moralePoints;

        /// <summary>From 0 to 1.</summary>
        public float moralePercent;
        public float minMoraleValue;
        public float moraleTimer;
        public long moraleCooldownLastAddTick;

        /// <summary>-1 below the first level.</summary>
        public int currentMoraleLevel = -1;

        /// <summary>The same, but below the first level it stays as it was.</summary>
        public int currentMoraleIndex;
        public MoraleStatus moraleStatus;

        public float skillEnergy;
        public float minSkillEnergy;
        public float skillEnergyAdditionalTimer;
        public float specialSkillCooldown;
        public float skillCooldownCoefficient = 1;
        public float allBattlePoints;
        public float battlePoints;

        // Factors that effects of skills set.
        public float moraleIncreaseCoefficient = 1;
        public float towersRadiusCoefficient = 1;
        public float towersFireRateCoefficient = 1;
        public float unitsAttackCoefficient = 1;
        public float unitsShieldCoefficient = 1;
        public float pointsProductionSpeedCoefficient = 1;
        public float pointsDefenseCoefficient = 1;
        public float pointsUpgradeCoefficient = 1;

        // Factors that follow from morale and forges.
        public float speedPercent = 1;
        public float shieldPercentByMorale = 1;
        public float shieldPercentBySmithies = 1;
        public float damagePercent = 1;

        public float sendDefeatTimer;
        public float sendVictoryTimer;
        public float surrenderTimer;
        public Battle.Results.DefeatStatus defeatReason;

        /// <summary>What the player will be told; none for a draw.</summary>
        public Battle.Results.DefeatStatus preDefeatReason;
        public ConnectionQuality connectionQuality;
        public bool hasBeenDisconnected;

        // The reaction the player showed last. The tick tells whether it is a new one.
        public int lastEmotion;
        public long lastEmotionTick;

        /// <summary>How often the player has done something to a building; see <see cref="BattleState.lastActions"/>.</summary>
        public int actionsCount;
    }

    /// <summary>Factors by a hero's passive skills.</summary>
    public struct PassiveSkillsState()
    {
        public float unitSpeed = 1;
        public float unitAttack = 1;
        public float unitDense = 1;
        public float buildingSpeedUpgrade = 1;
        public float buildingSpeedConvert = 1;
        public float buildingSpeedProduction = 1;
        public float buildingSpeedFire = 1;
        public float buildingDistanceFire = 1;
        public float buildingDefenceForge = 1;
        public float buildingDefenceVillage = 1;
        public float buildingDefenceTower = 1;
        public float buildingCostConvert = 1;
        public float buildingCostUpgrade = 1;
        public float buildingVillageCapacity = 1;
        public float moraleCooldown = 1;
        public float moraleFalling = 1;
        public float moraleTowerUnit = 1;
        public float moraleUpgrade = 1;
        public float moraleDecreaseUnit = 1;
        public float skillsSpeedEnergy = 1;
        public float skillsCooldown = 1;
        public float maxEnergy = 1;
    }

    /// <summary>Bonuses that players buy with morale, in matches that have them.</summary>
    public struct ManualMorale()
    {
        public float attack = 1;
        public float defense = 1;
        public float speed = 1;

        /// <summary>1 + the chance.</summary>
        public float critChance = 1;
        public float critDamage = 1.01f;
        public float points;
        public ManualMoraleLevels levels;
    }

    /// <summary>How often a player has bought each bonus, by <see cref="ManualMoraleParameterType"/>.</summary>
    [InlineArray(5)]
    public struct ManualMoraleLevels
    {
        private int first;
    }

    [Flags]
    public enum MoraleStatus
    {
        None = 0,
        Frozen = 1,
        Full = 2,
    }
}

public enum ConnectionQuality : byte
{
    Good,
    Poor,
}
