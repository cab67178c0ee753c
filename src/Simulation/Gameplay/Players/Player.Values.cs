namespace VL2.Gameplay;

public sealed partial class Player
{
    public struct Values
    {
        public StatisticValues stats;
        public bool winner;
        public PassiveSkillsState passiveSkills;
        public ManualMorale manualMorale;

        /// <summary>Out of the match.</summary>
        public bool dead;

        /// <summary>Victory, defeat or draw stands.</summary>
        public bool ended;
        public bool isInitialized;

        /// <summary>The rules of winning can't defeat this player.</summary>
        public bool isInvincible;
        public bool hasAnyUnits;
        public bool hasAnyBuildingUnit;
        public bool hasAnyGroupUnit;
        public bool hasAnySoulUnit;
        public bool needUnfreezeAllClones;
        public bool hasAnyActionComplete;
        public bool enableUnitsMoving;
        public bool enableUpgrades;
        public bool ignoreMorale;
        public bool ignoreSmithies;
        public bool disableSkillEnergyCollecting;
        public bool hasSpecialSkill;

        public float unitsSpeed;
        public int currentUnitsCount;
        public int currentClonedUnitsCount;
        public int currentUnitsMaxCount;
        public int unitsLostCounter;
        public int maxUnitsOnTheField;
        public int pointsCount;
        public int kills;

        // The weapons that the player's forges make.
        public sbyte currentWeaponLevel;
        public sbyte smithyLevel;
        public sbyte smithyCount;

        public float moralePoints;
        public float moralePercent;
        public float minMoraleValue;
        public float moraleTimer;
        public long moraleCooldownLastAddTick;

        /// <summary>-1 below the first level.</summary>
        public int currentMoraleLevel;
        public int currentMoraleIndex;
        public MoraleStatus moraleStatus;

        public float skillEnergy;
        public float minSkillEnergy;
        public float skillEnergyAdditionalTimer;
        public float specialSkillCooldown;
        public float skillCooldownCoefficient;
        public float allBattlePoints;
        public float battlePoints;
        public float kingOfTheHillScore;

        // Factors that effects of skills set.
        public float moraleIncreaseCoefficient;
        public float towersRadiusCoefficient;
        public float towersFireRateCoefficient;
        public float unitsAttackCoefficient;
        public float unitsShieldCoefficient;
        public float pointsProductionSpeedCoefficient;
        public float pointsDefenseCoefficient;
        public float pointsUpgradeCoefficient;

        // Factors that follow from morale and forges.
        public float speedPercent;
        public float shieldPercentByMorale;
        public float shieldPercentBySmithies;
        public float damagePercent;

        public bool isDefeatSent;
        public float sendDefeatTimer;
        public float sendVictoryTimer;
        public float surrenderTimer;
        public Battle.Results.DefeatStatus defeatReason;
        public Battle.Results.DefeatStatus preDefeatReason;
        public ConnectionQuality connectionQuality;
        public bool hasBeenDisconnected;
        public long connectionQualityPoorTick;

        // The reaction the player showed last. The tick tells whether it is a new one.
        public int lastEmotion;
        public long lastEmotionTick;

        /// <summary>How often the player has done something to a building; see <see cref="BattleState.lastActions"/>.</summary>
        public int actionsCount;

        /// <summary>Where a player can see and act when the land shrinks.</summary>
        public BattleRoyalPlayerValues battleRoyal;
    }

    /// <summary>Factors by a hero's passive skills.</summary>
    public struct PassiveSkillsState
    {
        public float unitSpeed;
        public float unitAttack;
        public float unitDense;
        public float buildingSpeedUpgrade;
        public float buildingSpeedConvert;
        public float buildingSpeedProduction;
        public float buildingSpeedFire;
        public float buildingDistanceFire;
        public float buildingDefenceForge;
        public float buildingDefenceVillage;
        public float buildingDefenceTower;
        public float buildingCostConvert;
        public float buildingCostUpgrade;
        public float buildingVillageCapacity;
        public float moraleCooldown;
        public float moraleFalling;
        public float moraleTowerUnit;
        public float moraleUpgrade;
        public float moraleDecreaseUnit;
        public float skillsCooldown;
        public float skillsSpeedEnergy;
        public float maxEnergy;
    }

    /// <summary>Bonuses that players buy with morale, in matches that have them.</summary>
    public struct ManualMorale
    {
        public float attack;
        public float defense;
        public float speed;

        /// <summary>1 + the chance.</summary>
        public float critChance;
        public float critDamage;
        public float points;
        public int attackLevel;
        public int defenseLevel;
        public int speedLevel;
        public int critChanceLevel;
        public int critDamageLevel;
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
