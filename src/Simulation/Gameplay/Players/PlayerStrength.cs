using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The strength of the player's units and buildings, depending on morale, forges and skills.</summary>
public sealed class PlayerStrength(Player player)
{
    private readonly Battle battle = player.battle;

    // General factors for the army and the buildings, shown to players and used by computer players.
    public float wholeAttack => player.customRules.army.GetWholeAttack(GetDamageCoefficient());

    public float wholeDefence => player.customRules.buildings.GetWholeDefence(GetShieldCoefficient(PointInfo.Type.None));

    public float wholeSpeed => player.customRules.army.GetWholeSpeed(GetSpeedCoefficient() * player.values.passiveSkills.unitSpeed);

    public float damageBySmithies => GetSmithyDamage(player.smithies.weapons);

    private ref Values values => ref player.values.strength;

    /// <summary>Recalculates the factors from morale and forges. This happens whenever the size of the army changes, so it must be fast.</summary>
    public void RecalculateCoefficients()
    {
        if (player.info.isNeutral) return;
        player.smithies.RecalculateSmithyLevel();
        ref var values = ref this.values;
        var smithy = player.smithies.weapons;
        var morale = GetEffectiveMorale(player.morale.moralePoints);
        values.speedPercent = battle.morale.GetSpeedPercent(morale);
        values.shieldPercentByMorale = battle.morale.GetShieldPercent(morale);
        values.shieldPercentBySmithies = GetSmithyShield(smithy);
        values.damagePercent = GetSmithyDamage(smithy) * battle.morale.GetDamagePercent(morale);
    }

    /// <summary>How many defenders one attacking unit kills, before defence is applied.</summary>
    public float GetDamageCoefficient() => GetDamageCoefficient(values.damagePercent);

    /// <summary>
    /// How many defenders of a building one attacking unit of this player kills, before defence is applied. The special rules of the player and of
    /// the building's owner are included.
    /// </summary>
    public float GetAttackOn(PointInfo target) => GetDamageCoefficient()
        * player.customRules.army.GetUnitsAttack(player, target) * target.owner.customRules.army.GetUnitsAttackPoint(player, target);

    /// <summary>How many defenders an attacking unit with this weapon level kills, before defence is applied.</summary>
    public float CalculateDamageCoefficientByWeapon(int weapon) => GetDamageCoefficient(GetSmithyDamage(player.smithies.GetSmithy(weapon))
        * battle.morale.GetDamagePercent(GetEffectiveMorale(player.morale.moralePoints)));

    /// <summary>The attack factor from morale and forges, if the player had this many morale points.</summary>
    public float CalcAttackPercent(float morale)
        => GetSmithyDamage(player.smithies.weapons) * battle.morale.GetDamagePercent(GetEffectiveMorale(morale));

    /// <param name="ignored">The kinds of protection that a skill ignores.</param>
    public float GetShieldCoefficient(PointInfo.Type type, int additionalSmithyLevel = 0, ProtectionKinds ignored = ProtectionKinds.None)
    {
        if (player.info.isNeutral) return 1;
        var byMorale = (ignored & ProtectionKinds.Morale) != 0 ? 1 : values.shieldPercentByMorale;
        var bySmithies = (ignored & ProtectionKinds.Smithies) != 0 ? 1
            : additionalSmithyLevel > 0 ? GetSmithyShield(additionalSmithyLevel)
            : values.shieldPercentBySmithies;
        return byMorale * bySmithies * values.unitsShieldCoefficient + (GetPassiveSkillShieldCoefficient(type) - 1);
    }

    /// <summary>The defence factor from morale and forges, if the player had this many morale points and additional forge levels.</summary>
    public float GetShieldPercent(float morale, int additionalSmithyLevel)
        => GetSmithyShield(additionalSmithyLevel) * battle.morale.GetShieldPercent(GetEffectiveMorale(morale));

    public float GetPassiveSkillShieldCoefficient(PointInfo.Type type) => type switch
    {
        PointInfo.Type.House => player.values.passiveSkills.buildingDefenceVillage,
        PointInfo.Type.Tower => player.values.passiveSkills.buildingDefenceTower,
        PointInfo.Type.Smithy => player.values.passiveSkills.buildingDefenceForge,
        _ => 1,
    };

    public float GetSpeedCoefficient(bool withoutMorale = false)
        => player.info.isNeutral || withoutMorale ? 1 : values.speedPercent;

    public float GetUnitsSpeed(bool withoutMorale = false) => values.unitsSpeed * GetSpeedCoefficient(withoutMorale);

    private float GetDamageCoefficient(float damagePercent) => player.info.isNeutral
        ? 1
        : damagePercent * values.unitsAttackCoefficient * player.values.manualMorale.attack + (player.values.passiveSkills.unitAttack - 1);

    /// <summary>The defence factor that forges would give with this many additional weapon levels.</summary>
    private float GetSmithyShield(int additionalLevel)
        => GetSmithyShield(player.smithies.GetSmithy(player.values.smithies.currentWeaponLevel + additionalLevel));

    private float GetSmithyShield(BuildingParametersInfo? smithy)
        => smithy == null ? 1 : player.customRules.army.GetSmithyShield(smithy.shieldGlobalPercent);

    private float GetSmithyDamage(BuildingParametersInfo? smithy)
        => smithy == null ? 1 : player.customRules.army.GetSmithyDamage(smithy.damageGlobalPercent);

    /// <summary>The morale level for these points; null below the first level, or if morale has no effect.</summary>
    private MoraleInfo.Level? GetEffectiveMorale(float points)
        => player.morale.ignoreMorale ? null : battle.morale.GetLevelFromPoints(points);

    public struct Values()
    {
        public float unitsSpeed;

        // General factors for the player's units and buildings.
        public float towersRadiusCoefficient = 1;
        public float towersFireRateCoefficient = 1;
        public float unitsAttackCoefficient = 1;
        public float unitsShieldCoefficient = 1;
        public float pointsProductionSpeedCoefficient = 1;
        public float pointsDefenseCoefficient = 1;
        public float pointsUpgradeCoefficient = 1;

        // Factors calculated from morale and forges.
        public float speedPercent = 1;
        public float shieldPercentByMorale = 1;
        public float shieldPercentBySmithies = 1;
        public float damagePercent = 1;
    }
}
