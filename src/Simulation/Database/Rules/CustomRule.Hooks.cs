using VL2.Database.EnergySkills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database;

// The hooks of rules. These defaults change nothing.
public abstract partial class CustomRule
{
    // The player.
    public virtual void OnPlayerCreated(Player player) { }
    public virtual void OnBattleStart(Player player) { }
    public virtual void AdvanceTick(Player player, float deltaTime) { }

    /// <summary>The time limit in seconds. A player who hasn't won by then has lost.</summary>
    public virtual float GetBattleTime(float timeout) => timeout;

    /// <summary>The seconds that the clock shows instead of the usual match time.</summary>
    public virtual float GetTimeLeft(Player player) => 0;

    // The army.
    public virtual float GetUnitsSpeed(float speed, UnitGroup group) => speed;

    /// <summary>The distance between two rows of the group.</summary>
    public virtual float GetUnitsDense(float value, UnitGroup group) => value;

    /// <summary>A factor for the strength of the attackers, from the attacking player's rules.</summary>
    public virtual float GetUnitsAttack(float factor, Player attacker, PointInfo point) => factor;

    /// <summary>A factor for the strength of the attackers, from the rules of the building's owner.</summary>
    public virtual float GetUnitsAttackPoint(float factor, Player attacker, PointInfo point) => factor;

    // General factors for the attack and speed of the army, for displays and computer players. Only rules for all types of buildings count.
    public virtual float GetAttackFactorForAllPointTypes(float factor, Player player) => factor;
    public virtual float GetSpeedFactorForAllPointTypes(float factor) => factor;
    public virtual bool CanMoveUnits(PointInfo from, PointInfo to) => true;

    /// <summary>Whether human players can choose to send this many quarters of a garrison, from 1 to 4.</summary>
    public virtual bool CanSendQuarters(int quarters) => true;
    public virtual int GetSmithyCount(int value) => value;
    public virtual float GetSmithyShieldFactor(float value) => value;
    public virtual float GetSmithyDamageFactor(float value) => value;

    public virtual float OnChangeMorale(float points, float previous, MoraleChangeSource source) => points;

    // Buildings.
    public virtual float GetVillageDefense(float value, PointInfo point) => value;

    /// <summary>The general factor for the defence of buildings, as shown to players. Only rules for all buildings count.</summary>
    public virtual float GetAllVillagesDefense(float value, Player player) => value;
    public virtual float GetTowerFirePerSecond(float firePerSecond, PointInfo point) => firePerSecond;

    /// <summary>Whether a tower ignores the units of a player.</summary>
    public virtual bool CanFriendlyFire(Player unitGroupOwner, Player towerOwner) => false;

    /// <summary>Whether towers shoot at their own side, too.</summary>
    public virtual bool HitsFriends() => false;
    public virtual bool CanUpgrade(PointInfo point) => true;
    public virtual bool CanConvert(PointInfo point, PointInfo.Type toType) => true;

    /// <summary>Returns the building that results from an upgrade or conversion.</summary>
    /// <param name="newOwner">The player who owns the building after the change.</param>
    public virtual BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point) => building;
    public virtual int GetBuildingCost(int cost, Player owner, BuildingInfo from, BuildingInfo to) => cost;
    public virtual float GetUpgradeTimeCoefficient(float result, BuildingInfo from, BuildingInfo to) => result;

    /// <summary>The number of units up to which a building produces new ones.</summary>
    public virtual int CanIncreaseUnits(int maxValue, PointInfo point) => maxValue;
    public virtual float AddUnits(float value, PointInfo point) => value;
    public virtual float GetProductionFactor(float value, PointInfo point) => value;
    public virtual void OnUnitsLostInPoint(PointInfo point, float count) { }
    public virtual void OnCatch(Player newOwner, PointInfo point) { }

    /// <summary>The level that a building will have after <see cref="OnCatch"/>, to show it to players in advance.</summary>
    public virtual int GetLevelAfterCapture(int level) => level;
    public virtual void OnPointLost(Player oldOwner, PointInfo point) { }
    public virtual float GetKOHPointsDelta(float delta) => delta;

    /// <summary>Whether the player sees the number of units in a building even if it is usually hidden.</summary>
    public virtual bool IsShowClouds(Player viewer, PointInfo point) => false;

    /// <summary>Whether the number of units in a building is hidden from the player.</summary>
    public virtual bool IsHideClouds(Player viewer, PointInfo point) => false;

    /// <summary>Factors for how strong the defenders and the attackers look to a player who plans an attack.</summary>
    public virtual float GetVisualDefenseFactor(float value, PointInfo point) => value;
    public virtual float GetVisualAttackFactor(float value, PointInfo point) => value;

    // Energy and skills.
    public virtual float AddEnergy(float delta) => delta;
    public virtual float AddEnergyPassive(float delta) => delta;

    /// <summary>Gives energy at certain intervals. Called in every tick.</summary>
    public virtual void AddTimedEnergy(Player player) { }

    public virtual float GetMaxEnergy(float value) => value;
    public virtual float GetCardCost(float cost, Player player, int slotIndex) => cost;

    /// <summary>The factor for how fast a skill recharges after a cast.</summary>
    /// <param name="player">Null outside of matches.</param>
    public virtual float GetSkillCooldownFactor(float factor, Player? player, int slotIndex) => factor;

    /// <summary>The factor for how fast a skill recharges for its first cast in a match.</summary>
    public virtual float GetSkillStartCooldownFactor(float factor, Player? player, int slotIndex) => factor;

    /// <summary>The upgrades that the rule adds to one of the player's skills.</summary>
    public virtual SkillDataModificatorBase[] GetSkillUpgrades(SlotSkillInfo card) => [];

    /// <summary>Returns the replacement for a card; the same card if the rule doesn't replace it.</summary>
    public virtual SlotSkillInfo ReplaceCard(SlotSkillInfo card) => card;

    /// <summary>A card that the player gets in addition to their own, or null.</summary>
    public virtual SlotSkillInfo? addedCard => null;

    /// <summary>A skill that the rule itself casts. The match has to know it from the start.</summary>
    public virtual SkillData? ownSkill => null;

    /// <summary>Called when the player has cast a skill, before its cooldown starts.</summary>
    public virtual void OnUseSkill(Player owner, SkillItem skill) { }
    public virtual float GetPassiveSkillFactorValue(float value, PassiveSkill skill) => value;

    /// <summary>How many forms the talent can take in addition to the usual one.</summary>
    public virtual int GetMaxTalentLevel(int value) => value;
}
