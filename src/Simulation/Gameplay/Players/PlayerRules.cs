using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>What the special rules of one player change. This is a player without any: everything stays as it is.</summary>
public class PlayerRules(IReadOnlyList<CustomRulesInfo> records)
{
    /// <summary>All that the map, the hero and the league bring along, in the order in which it adds up.</summary>
    public readonly IReadOnlyList<CustomRulesInfo> records = records;

    public virtual void OnBattleStarted(Player player) { }

    public virtual void AdvanceTick(Player player, float deltaTime) { }

    /// <summary>Some players have only so much time.</summary>
    public virtual void UpdateTimeMod(Player player) { }

    public virtual float GetUnitsSpeed(float speed, Unit unit) => speed;

    public virtual float GetUnitsDense(float rowsOffset, UnitGroup group) => rowsOffset;

    public virtual float GetUnitsAttack(float coefficient, Unit unit, PointInfo point) => coefficient;

    /// <summary>Asked of the player whose building is attacked.</summary>
    public virtual float GetUnitsAttackPoint(float coefficient, Unit unit, PointInfo point) => coefficient;

    public virtual float GetVillageDefence(float defence, PointInfo point) => defence;

    public virtual float GetTowerFirePerSecond(float firePerSecond, PointInfo point) => firePerSecond;

    public virtual bool CanFriendlyFire(Player target) => false;

    public virtual bool CanMoveUnits(PointInfo from, PointInfo to, int count) => true;

    public virtual bool CanUpgrade(PointInfo point) => true;

    public virtual bool CanConvert(PointInfo point, PointInfo.Type type) => true;

    public virtual BuildingInfo OnUpgrade(BuildingInfo building, PointInfo point) => building;

    public virtual int GetBuildingCost(int cost, BuildingInfo from, BuildingInfo to) => cost;

    public virtual float GetUpgradeTimeCoefficient(float coefficient, PointInfo point, BuildingInfo building) => coefficient;

    public virtual float AddUnits(float count, PointInfo point) => count;

    public virtual float GetProductionFactor(float rate, PointInfo point) => rate;

    public virtual int GetProductionLimit(int limit, PointInfo point) => limit;

    public virtual void OnUnitsLostInPoint(float count, PointInfo point) { }

    public virtual void OnPointLost(PointInfo point) { }

    public virtual void OnCatch(PointInfo point) { }

    public virtual float GetKingOfTheHillDelta(float delta) => delta;

    public virtual int GetSmithyCount(int count) => count;

    public virtual float GetSmithyShield(float factor) => factor;

    public virtual float GetSmithyDamage(float factor) => factor;

    public virtual float OnMoraleChange(float target, float current) => target;

    public virtual float GetCardCost(float cost, int slotIndex) => cost;

    /// <summary>How fast a skill becomes ready.</summary>
    /// <param name="isFirst">For the first time in the match.</param>
    public virtual float GetSkillCooldownFactor(int slotIndex, bool isFirst) => 1;

    public virtual float GetEnergy(float value) => value;

    public virtual float GetPassiveEnergy(float value) => value;

    /// <summary>
    /// Called in every tick, after the player's <see cref="PlayerEnergy.Values.skillEnergyAdditionalTimer"/> has gone on.
    /// </summary>
    public virtual void AddTimedEnergy(Player player) { }

    /// <summary>The special rules for a player, in the order in which they add up.</summary>
    internal static List<CustomRulesInfo> FindRecords(Player player)
    {
        var battle = player.battle;
        var all = player.info.isNeutral ? GetRulesOfNeutral(battle)
            : player.userInfo == null ? []
            : GetRulesOfUser(battle, player.heroInfo, player.userInfo);
        return [.. all.OfType<CustomRulesInfo>().Where(rules => battle.isMultiplayer ? rules.useInMultiplayer : rules.useInCampaign)];
    }

    private static IEnumerable<CustomRulesInfo?> GetRulesOfNeutral(Battle battle)
    {
        var highestLeague = battle.setup.matchingResult.connectedPlayers.Select(player => player.user.leagueId).DefaultIfEmpty().Max();
        return [battle.map.neutralPlayerCustomRules, battle.parameters.customConfigsByLeagueForNeutral.GetCustomRuleByLeagueMax(highestLeague)];
    }

    private static IEnumerable<CustomRulesInfo?> GetRulesOfUser(Battle battle, HeroInfo? hero, Matching.UserInfo user)
    {
        yield return battle.map.defaultCustomRules;
        foreach (var rules in hero?.customRulesInfo ?? []) yield return rules;
        if (!battle.setup.startParameters.heroEqualsLevel)
            foreach (var ofRank in hero?.heroCustomRulesInfo?.customRulesForRanks ?? [])
                if (ofRank.rank == user.hero.rank) yield return ofRank.customRulesInfo;
        if (battle.map.environment.customRulesConfig is { enabled: true, customRules: { Length: > 0 } ofMap })
            yield return ofMap[battle.values.mapCustomRulesIndex];
        yield return battle.parameters.customConfigsByLeagueForPlayer.GetCustomRuleByLeagueMax(user.leagueId);
    }
}
