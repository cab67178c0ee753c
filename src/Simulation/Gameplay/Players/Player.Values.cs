using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>The state of a player during a match.</summary>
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
        public PlayerResultReports.Values reports;

        /// <summary>The orders that the map's script gives to a computer player.</summary>
        public ScriptedBotOrders orders = new();
        public bool winner;

        /// <summary>Whether the player is defeated. Also true after a draw.</summary>
        public bool dead;

        /// <summary>Whether the result of the match is decided for this player.</summary>
        public bool ended;

        /// <summary>Whether the player stays in the match even after losing all units and buildings.</summary>
        public bool isInvincible;
        public bool hasAnyActionComplete;
        public bool enableUnitsMoving = true;
        public bool enableUpgrades = true;
        public bool enableConversions = true;

        /// <summary>A bit for each slot whose skill the player may not use now.</summary>
        public int forbiddenSlots;

        /// <summary>
        /// The number of enemy units killed by the player's units, towers and skills. Enough kills can turn the hero's talent into another skill. A
        /// skill can reset the number to 0.
        /// </summary>
        public float kills;

        /// <summary>The types of buildings for which the player has used the free first conversion that a special rule grants.</summary>
        public PointInfo.Type convertedTypes;

        /// <summary>One bit for each slot whose skill now recharges faster than usual. A special rule decides this by chance at each cast.</summary>
        public int luckySlots;
        public float surrenderTimer;
        public float specialSkillCooldown;

        /// <summary>Whether the hero's special skill is active.</summary>
        public bool hasSpecialSkill;

        /// <summary>The speed factor of the player's cooldowns.</summary>
        public float skillCooldownCoefficient = 1;

        // The player's last emotion, and the tick in which the player showed it.
        public int lastEmotion;
        public long lastEmotionTick;

        /// <summary>The player's latest sequence number in <see cref="BattleState.lastActions"/>.</summary>
        public int actionsCount;
    }

    /// <summary>Factors from passive skills.</summary>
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
