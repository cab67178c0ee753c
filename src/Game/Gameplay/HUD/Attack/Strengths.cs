using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

// Why an army is as strong as it is. The factors are rounded to whole percents and decimal, so that their product is the one that
// a player would calculate.

internal readonly record struct Damage(decimal bySmithies, decimal byMorale, decimal byPassiveSkills)
{
    public decimal total => bySmithies * byMorale + (byPassiveSkills - 1);

    public static Damage Of(Player player) => new(
        Factor.Round(player.smithies.weapons?.damageGlobalPercent ?? 1),
        Factor.Round(player.battle.morale.GetDamagePercent(Factor.FindMorale(player)) * player.values.manualMorale.attack),
        Factor.Round(player.values.passiveSkills.unitAttack));
}

internal readonly record struct Defense(decimal bySmithies, decimal byMorale, decimal byPassiveSkills, decimal byBuild)
{
    public decimal total => bySmithies * byMorale * byBuild + (byPassiveSkills - 1);

    public static Defense Of(PointInfo point) => new(
        Factor.Round(point.owner.smithies.weapons?.shieldGlobalPercent ?? 1),
        Factor.Round(point.battle.morale.GetShieldPercent(Factor.FindMorale(point.owner)) * point.owner.values.manualMorale.defense),
        Factor.Round(point.owner.strength.GetPassiveSkillShieldCoefficient(point.type)),
        Factor.Round(point.parameters.shieldCoefficient));
}

internal static class Factor
{
    public static decimal Round(float value) => decimal.Round((decimal)value, 2, MidpointRounding.AwayFromZero);

    public static MoraleInfo.Level? FindMorale(Player player) => player.morale.ignoreMorale ? null : player.morale.currentMoraleLevel;
}
