using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

// Why an army is as strong as it is. The factors are rounded to whole percents and decimal, so that their product is the one that
// a player would calculate.

/// <param name="byPassiveSkills">What the player has learned.</param>
/// <param name="byRules">What the hero's level and tree, the map and the like make of it.</param>
internal readonly record struct Damage(decimal bySmithies, decimal byMorale, decimal byPassiveSkills, decimal byRules)
{
    public decimal total => (bySmithies * byMorale + (byPassiveSkills - 1)) * byRules;

    public static Damage Of(Player player, PointInfo target) => new(
        Factor.Round(player.strength.damageBySmithies),
        Factor.Round(player.battle.morale.GetDamagePercent(Factor.FindMorale(player)) * player.values.manualMorale.attack),
        Factor.Round(player.values.passiveSkills.unitAttack),
        Factor.Round(player.customRules.army.GetUnitsAttack(player, target) * target.owner.customRules.army.GetUnitsAttackPoint(player, target)
            * player.customRules.sight.GetAttackFactor(target)));
}

/// <inheritdoc cref="Damage"/>
internal readonly record struct Defense(decimal bySmithies, decimal byMorale, decimal byPassiveSkills, decimal byBuild, decimal byRules)
{
    public decimal total => (bySmithies * byMorale * byBuild + (byPassiveSkills - 1)) * byRules;

    /// <param name="attacker">The player who is told.</param>
    public static Defense Of(PointInfo point, Player attacker) => new(
        Factor.Round(point.owner.values.strength.shieldPercentBySmithies),
        Factor.Round(point.battle.morale.GetShieldPercent(Factor.FindMorale(point.owner)) * point.owner.values.manualMorale.defense),
        Factor.Round(point.owner.strength.GetPassiveSkillShieldCoefficient(point.type)),
        Factor.Round(point.parameters.shieldCoefficient),
        Factor.Round(point.owner.customRules.buildings.GetVillageDefence(1, point) * attacker.customRules.sight.GetDefenceFactor(point)));
}

internal static class Factor
{
    public static decimal Round(float value) => decimal.Round((decimal)value, 2, MidpointRounding.AwayFromZero);

    public static MoraleInfo.Level? FindMorale(Player player) => player.morale.ignoreMorale ? null : player.morale.currentMoraleLevel;
}
