/*
 * Lets a player's special rules change, allow or react to what happens to buildings. As in
 * ArmyRules, there is one list per hook, and numbers and building records pass from rule to rule
 * in list order. Yes-or-no methods differ in their default: upgrades and conversions are allowed
 * unless a rule refuses, whereas the friendly fire and HitsFriends answers are false unless a rule
 * says true. Methods without a result only tell the rules about an event, and the rules act on
 * their own.
 */
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The effects of a player's special rules on buildings.</summary>
public sealed class BuildingRules(Player player, RuleList rules)
{
    /// <summary>
    /// Several hooks have other names than the methods here, for example GetProductionLimit runs
    /// CanIncreaseUnits. List and loop must name the same hook.
    /// </summary>
    private readonly RuleList defence = rules.With(nameof(CustomRule.GetVillageDefense));
    private readonly RuleList wholeDefence = rules.With(nameof(CustomRule.GetAllVillagesDefense));
    private readonly RuleList fire = rules.With(nameof(CustomRule.GetTowerFirePerSecond));
    private readonly RuleList friendlyFire = rules.With(nameof(CustomRule.CanFriendlyFire));
    private readonly RuleList hitsFriends = rules.With(nameof(CustomRule.HitsFriends));
    private readonly RuleList upgrades = rules.With(nameof(CustomRule.CanUpgrade));
    private readonly RuleList conversions = rules.With(nameof(CustomRule.CanConvert));
    private readonly RuleList results = rules.With(nameof(CustomRule.OnUpgrade));
    private readonly RuleList costs = rules.With(nameof(CustomRule.GetBuildingCost));
    private readonly RuleList times = rules.With(nameof(CustomRule.GetUpgradeTimeCoefficient));
    private readonly RuleList production = rules.With(nameof(CustomRule.GetProductionFactor));
    private readonly RuleList limits = rules.With(nameof(CustomRule.CanIncreaseUnits));
    private readonly RuleList additions = rules.With(nameof(CustomRule.AddUnits));
    private readonly RuleList losses = rules.With(nameof(CustomRule.OnUnitsLostInPoint));
    private readonly RuleList captures = rules.With(nameof(CustomRule.OnCatch));
    private readonly RuleList caughtLevels = rules.With(nameof(CustomRule.GetLevelAfterCapture));
    private readonly RuleList falls = rules.With(nameof(CustomRule.OnPointLost));
    private readonly RuleList kingOfTheHill = rules.With(nameof(CustomRule.GetKOHPointsDelta));

    public float GetVillageDefence(float defence, PointInfo point)
    {
        foreach (var rule in this.defence) defence = rule.GetVillageDefense(defence, point);
        return defence;
    }

    /// <summary>Applies the special rules for all buildings to the general defence factor that players see.</summary>
    public float GetWholeDefence(float factor)
    {
        // PlayerStrength.wholeDefence supplies a factor for PointInfo.Type.None, so the passive
        // skills for single building types aren't part of it.
        foreach (var rule in wholeDefence) factor = rule.GetAllVillagesDefense(factor, player);
        return factor;
    }

    public float GetTowerFirePerSecond(float firePerSecond, PointInfo point)
    {
        foreach (var rule in fire) firePerSecond = rule.GetTowerFirePerSecond(firePerSecond, point);
        return firePerSecond;
    }

    /// <summary>Whether a special rule forbids the player's towers to shoot at the target's units.</summary>
    public bool CanFriendlyFire(Player target)
    {
        // One true is enough. The rule gets the target first and the owner of these rules second.
        foreach (var rule in friendlyFire)
            if (rule.CanFriendlyFire(target, player)) return true;
        return false;
    }

    public bool HitsFriends()
    {
        foreach (var rule in hitsFriends)
            if (rule.HitsFriends()) return true;
        return false;
    }

    public bool CanUpgrade(PointInfo point)
    {
        // Each applicable rule must agree; the first refusal ends the loop, so later rules aren't
        // asked.
        foreach (var rule in upgrades)
            if (!rule.CanUpgrade(point)) return false;
        return true;
    }

    public bool CanConvert(PointInfo point, PointInfo.Type type)
    {
        foreach (var rule in conversions)
            if (!rule.CanConvert(point, type)) return false;
        return true;
    }

    /// <summary>
    /// A rule can return a different building, and the next rule then receives that one instead of
    /// the building first passed in. The caller must go on with the returned value.
    /// </summary>
    public BuildingInfo OnUpgrade(BuildingInfo building, PointInfo point)
    {
        foreach (var rule in results) building = rule.OnUpgrade(building, player, point);
        return building;
    }

    public int GetBuildingCost(int cost, BuildingInfo from, BuildingInfo to)
    {
        // Only the cost changes along the chain; from and to are the same for each rule.
        foreach (var rule in costs) cost = rule.GetBuildingCost(cost, player, from, to);
        return cost;
    }

    public float GetUpgradeTimeCoefficient(float coefficient, PointInfo point, BuildingInfo building)
    {
        // The rules compare the building that stands there now with the one passed in, so this
        // must be called while point.buildingInfo still holds the old building.
        foreach (var rule in times) coefficient = rule.GetUpgradeTimeCoefficient(coefficient, point.buildingInfo, building);
        return coefficient;
    }

    public float GetProductionFactor(float rate, PointInfo point)
    {
        foreach (var rule in production) rate = rule.GetProductionFactor(rate, point);
        return rate;
    }

    public int GetProductionLimit(int limit, PointInfo point)
    {
        // Despite the name of the hook, the rule returns a number, which becomes the limit for the
        // next rule.
        foreach (var rule in limits) limit = rule.CanIncreaseUnits(limit, point);
        return limit;
    }

    public float AddUnits(float count, PointInfo point)
    {
        // The rules only adjust the count; adding it to the garrison is up to the caller.
        foreach (var rule in additions) count = rule.AddUnits(count, point);
        return count;
    }

    public void OnUnitsLostInPoint(float count, PointInfo point)
    {
        foreach (var rule in losses) rule.OnUnitsLostInPoint(point, count);
    }

    /// <summary>
    /// Called when the player has captured a building. The rule to which <paramref name="skill"/> belongs is skipped, since it could cause endless
    /// captures.
    /// </summary>
    /// <param name="skill">The skill that captured the building without a fight; null for any other capture.</param>
    public void OnCatch(PointInfo point, SkillData? skill)
    {
        // A null skill reaches all applicable rules. Otherwise only the rule with that very
        // ownSkill is passed over; rules without a skill of their own are still called, because
        // null differs from the skill.
        foreach (var rule in captures)
            if (skill == null || rule.ownSkill != skill) rule.OnCatch(player, point);
    }

    /// <summary>Whether captured buildings lose one level as usual, because no special rule of the player limits their level.</summary>
    public bool losesOneLevel => GetLevelAfterCapture(int.MaxValue) == int.MaxValue;

    /// <summary>
    /// losesOneLevel calls this with int.MaxValue as a probe. A rule that caps the level at 3
    /// returns 3, which differs from the probe, so the usual loss of one level doesn't apply. Rules
    /// for this hook must therefore cope with int.MaxValue, where adding even 1 would overflow.
    /// </summary>
    public int GetLevelAfterCapture(int level)
    {
        foreach (var rule in caughtLevels) level = rule.GetLevelAfterCapture(level);
        return level;
    }

    public void OnPointLost(PointInfo point)
    {
        // Told to the rules of the player who loses the building, whereas OnCatch goes to those of
        // the player who takes it.
        foreach (var rule in falls) rule.OnPointLost(player, point);
    }

    public float GetKingOfTheHillDelta(float delta)
    {
        foreach (var rule in kingOfTheHill) delta = rule.GetKOHPointsDelta(delta);
        return delta;
    }
}
