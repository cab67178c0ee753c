using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

// The factors of an army's strength. They are rounded to whole percents, like the numbers that players see.

/// <param name="byPassiveSkills">The factor from the player's own skill tree, not from that of the hero.</param>
/// <param name="byRules">The factor from the hero's level and skill tree, the map and other rules.</param>
internal readonly record struct Damage(decimal bySmithies, decimal byMorale, decimal byPassiveSkills, decimal byRules)
{
    public decimal total => (bySmithies * byMorale + (byPassiveSkills - 1)) * byRules;

    /// <param name="owner"><inheritdoc cref="Defense.Of" path="/param[@name='owner']"/></param>
    public static Damage Of(Player player, PointInfo target, Player owner) => new(
        StrengthFactor.Round(player.strength.damageBySmithies),
        StrengthFactor.Round(player.battle.morale.GetDamagePercent(StrengthFactor.FindMorale(player)) * player.values.manualMorale.attack),
        StrengthFactor.Round(player.values.passiveSkills.unitAttack),
        StrengthFactor.Round(player.customRules.army.GetUnitsAttack(player, target) * owner.customRules.army.GetUnitsAttackPoint(player, target)
            * player.customRules.sight.GetAttackFactor(target)));
}

/// <inheritdoc cref="Damage"/>
internal readonly record struct Defense(decimal bySmithies, decimal byMorale, decimal byPassiveSkills, decimal byBuild, decimal byRules)
{
    public decimal total => (bySmithies * byMorale * byBuild + (byPassiveSkills - 1)) * byRules;

    /// <param name="owner">The owner as far as the attacker knows. In the fog, the building may already have another owner.</param>
    /// <param name="attacker">The player to whom the forecast is shown.</param>
    /// <param name="isSeen">Whether the attacker sees the building, and therefore knows the strength of its walls.</param>
    public static Defense Of(PointInfo point, Player owner, Player attacker, bool isSeen) => new(
        StrengthFactor.Round(owner.values.strength.shieldPercentBySmithies),
        StrengthFactor.Round(point.battle.morale.GetShieldPercent(StrengthFactor.FindMorale(owner)) * owner.values.manualMorale.defense),
        StrengthFactor.Round(owner.strength.GetPassiveSkillShieldCoefficient(point.type)),
        isSeen ? StrengthFactor.Round(point.parameters.shieldCoefficient) : 1,
        StrengthFactor.Round(owner.customRules.buildings.GetVillageDefence(1, point) * attacker.customRules.sight.GetDefenceFactor(point)));
}

internal static class StrengthFactor
{
    public static decimal Round(float value) => decimal.Round((decimal)value, 2, MidpointRounding.AwayFromZero);

    public static MoraleInfo.Level? FindMorale(Player player) => player.morale.ignoreMorale ? null : player.morale.currentMoraleLevel;
}
