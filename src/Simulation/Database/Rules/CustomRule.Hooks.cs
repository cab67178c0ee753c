using VL2.Database.EnergySkills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database;

// What rules can change. As they stand here, they leave everything as it is.
public abstract partial class CustomRule
{
    // The player.
    public virtual void OnPlayerCreated(Player player) { }
    public virtual void OnBattleStart(Player player) { }
    public virtual void AdvanceTick(Player player, float deltaTime) { }

    /// <summary>The seconds that the player has; whoever is still there after them has lost.</summary>
    public virtual float GetBattleTime(float timeout) => timeout;

    /// <summary>The seconds that are left, for the clock, which then counts down; 0 where the clock counts up.</summary>
    public virtual float GetTimeLeft(Player player) => 0;

    // The army.
    public virtual float GetUnitsSpeed(float speed, UnitGroup group) => speed;

    /// <summary>The distance between two rows.</summary>
    public virtual float GetUnitsDense(float value, UnitGroup group) => value;

    /// <summary>Asked of the player whose units arrive.</summary>
    public virtual float GetUnitsAttack(float factor, Player attacker, PointInfo point) => factor;

    /// <summary>Asked of the player whose building is attacked.</summary>
    public virtual float GetUnitsAttackPoint(float factor, Player attacker, PointInfo point) => factor;

    // What players read of their army as a whole: only what is so whatever it attacks.
    public virtual float GetAttackFactorForAllPointTypes(float factor, Player player) => factor;
    public virtual float GetSpeedFactorForAllPointTypes(float factor) => factor;
    public virtual bool CanMoveUnits(PointInfo from, PointInfo to) => true;

    /// <summary>Whether people can choose to send one to four quarters of a garrison.</summary>
    public virtual bool CanSendQuarters(int quarters) => true;
    public virtual int GetSmithyCount(int value) => value;
    public virtual float GetSmithyShieldFactor(float value) => value;
    public virtual float GetSmithyDamageFactor(float value) => value;

    public virtual float OnChangeMorale(float points, float previous, MoraleChangeSource source) => points;

    // Buildings.
    public virtual float GetVillageDefense(float value, PointInfo point) => value;

    /// <summary>What players read of their defence as a whole: only what is so for all buildings.</summary>
    public virtual float GetAllVillagesDefense(float value, Player player) => value;
    public virtual float GetTowerFirePerSecond(float firePerSecond, PointInfo point) => firePerSecond;

    /// <summary>Whether a tower leaves somebody's units alone.</summary>
    public virtual bool CanFriendlyFire(Player unitGroupOwner, Player towerOwner) => false;

    /// <summary>Whether towers shoot at their own side, too.</summary>
    public virtual bool HitsFriends() => false;
    public virtual bool CanUpgrade(PointInfo point) => true;
    public virtual bool CanConvert(PointInfo point, PointInfo.Type toType) => true;

    /// <summary>What is built in the end.</summary>
    /// <param name="newOwner">The player, also when it is a gift.</param>
    public virtual BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point) => building;
    public virtual int GetBuildingCost(int cost, Player owner, BuildingInfo from, BuildingInfo to) => cost;
    public virtual float GetUpgradeTimeCoefficient(float result, BuildingInfo from, BuildingInfo to) => result;

    /// <summary>The number of units up to which a building makes new ones.</summary>
    public virtual int CanIncreaseUnits(int maxValue, PointInfo point) => maxValue;
    public virtual float AddUnits(float value, PointInfo point) => value;
    public virtual float GetProductionFactor(float value, PointInfo point) => value;
    public virtual void OnUnitsLostInPoint(PointInfo point, float count) { }
    public virtual void OnCatch(Player newOwner, PointInfo point) { }

    /// <summary>The level that <see cref="OnCatch"/> will leave a building, for those who are told beforehand.</summary>
    public virtual int GetCaughtLevel(int level) => level;
    public virtual void OnPointLost(Player oldOwner, PointInfo point) { }
    public virtual float GetKOHPointsDelta(float delta) => delta;

    /// <summary>Whether the player sees how many others have in a building, though nobody else does.</summary>
    public virtual bool IsShowClouds(Player viewer, PointInfo point) => false;

    /// <summary>Whether the player doesn't see how many are in a building.</summary>
    public virtual bool IsHideClouds(Player viewer, PointInfo point) => false;

    /// <summary>How strong the defenders and the attackers look to those who are told beforehand how a fight will end.</summary>
    public virtual float GetVisualDefenseFactor(float value, PointInfo point) => value;
    public virtual float GetVisualAttackFactor(float value, PointInfo point) => value;

    // Energy and skills.
    public virtual float AddEnergy(float delta) => delta;
    public virtual float AddEnergyPassive(float delta) => delta;

    /// <summary>Gives energy that comes now and then. Called in every tick.</summary>
    public virtual void AddTimedEnergy(Player player) { }

    public virtual float GetMaxEnergy(float value) => value;
    public virtual float GetCardCost(float cost, Player player, int slotIndex) => cost;

    /// <summary>How fast a skill becomes ready again after a cast.</summary>
    /// <param name="player">None outside of matches.</param>
    public virtual float GetSkillCooldownFactor(float factor, Player? player, int slotIndex) => factor;

    /// <summary>How fast a skill becomes ready for the first time in a match.</summary>
    public virtual float GetSkillStartCooldownFactor(float factor, Player? player, int slotIndex) => factor;

    /// <summary>What makes the player's own copy of a skill better.</summary>
    public virtual SkillDataModificatorBase[] GetSkillUpgrades(SlotSkillInfo card) => [];

    /// <summary>What the player finds in the place of a card.</summary>
    public virtual SlotSkillInfo ReplaceCard(SlotSkillInfo card) => card;

    /// <summary>A card that the player has beside their own.</summary>
    public virtual SlotSkillInfo? addedCard => null;

    /// <summary>A skill that the rule itself casts. The match has to know it from the beginning.</summary>
    public virtual SkillData? ownSkill => null;

    /// <summary>The player has cast a skill. It isn't ready again yet.</summary>
    public virtual void OnUseSkill(Player owner, SkillItem skill) { }
    public virtual float GetPassiveSkillFactorValue(float value, PassiveSkill skill) => value;

    /// <summary>How many forms the talent can take beside the usual one.</summary>
    public virtual int GetMaxTalentLevel(int value) => value;
}
