using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>A new record holds the values with which a player begins.</summary>
    public struct Values()
    {
        public StatisticValues stats;
        public PassiveSkillsState passiveSkills = new();
        public PlayerMorale.Values morale = new();
        public ManualMorale.Values manualMorale = new();
        public PlayerEnergy.Values energy;
        public PlayerSmithies.Values smithies;
        public PlayerStrength.Values strength = new();
        public PlayerArmy.Values army;
        public PlayerStatus.Values status = new();
        public PlayerReports.Values reports;

        /// <summary>What the script of the map tells a computer player.</summary>
        public BotOrders orders = new();
        public bool winner;

        /// <summary>Whether the player is out of the match.</summary>
        public bool dead;

        /// <summary>Whether victory, defeat or draw stands.</summary>
        public bool ended;

        /// <summary>Whether the rules of winning can't defeat this player.</summary>
        public bool isInvincible;
        public bool hasAnyActionComplete;
        public bool enableUnitsMoving = true;
        public bool enableUpgrades = true;
        public bool enableConversions = true;

        /// <summary>A bit for each slot whose skill the player may not use now.</summary>
        public int forbiddenSlots;

        /// <summary>Enemies whom the player's soldiers, towers and skills have beaten. The hero's talent grows by them.</summary>
        public float kills;

        /// <summary>Kinds of buildings that the player has turned into others, as far as special rules ask for it.</summary>
        public PointInfo.Type convertedTypes;

        /// <summary>A bit for each slot whose skill is ready again sooner after its last cast.</summary>
        public int luckySlots;
        public float surrenderTimer;
        public float specialSkillCooldown;

        /// <summary>Whether the hero's special skill is at work.</summary>
        public bool hasSpecialSkill;

        /// <summary>How much faster than usual the player's skills are ready again.</summary>
        public float skillCooldownCoefficient = 1;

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
}
