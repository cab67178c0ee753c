using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>How well the player's units and buildings do. The neutral side always does as usual, with a factor of 1.</summary>
public sealed partial class Player
{
    public event Action<Player>? onCoefficientsChanged;

    /// <summary>Morale changes nothing for this player.</summary>
    public bool ignoreMorale => values.ignoreMorale || battle.ContainsFlag(BattleFlags.NoMorale);

    public float shieldPercent => values.shieldPercentByMorale * values.shieldPercentBySmithies;

    /// <summary>Morale or forges may have changed. Happens at every change of the army, so it has to be quick.</summary>
    public void RecalculateCoefficients()
    {
        if (info.isNeutral) return;
        RecalculateSmithyLevel();
        ref var values = ref this.values;
        var smithy = weapons;
        var morale = GetEffectiveMorale(values.moralePoints);
        values.speedPercent = battle.morale.GetSpeedPercent(morale);
        values.shieldPercentByMorale = battle.morale.GetShieldPercent(morale);
        values.shieldPercentBySmithies = GetSmithyShield(smithy);
        values.damagePercent = GetSmithyDamage(smithy) * battle.morale.GetDamagePercent(morale);
    }

    /// <summary>An effect has changed what the player's buildings do.</summary>
    public void TellCoefficientsChanged() => onCoefficientsChanged?.Invoke(this);

    /// <summary>How many defenders one attacking unit kills, before the defence.</summary>
    public float GetDamageCoefficient() => GetDamageCoefficient(values.damagePercent);

    /// <summary>The same for units with the weapons of another level.</summary>
    public float CalculateDamageCoefficientByWeapon(int weapon)
        => GetDamageCoefficient(GetSmithyDamage(GetSmithy(weapon)) * battle.morale.GetDamagePercent(GetEffectiveMorale(values.moralePoints)));

    /// <summary>What morale and forges would do for the attack at another morale.</summary>
    public float CalcAttackPercent(float morale)
        => customRules.GetSmithyDamage(GetSmithyDamage(weapons))
            * battle.morale.GetDamagePercent(GetEffectiveMorale(morale));

    public float GetShieldCoefficient(PointInfo.Type type, int additionalSmithyLevel = 0)
    {
        if (info.isNeutral) return 1;
        ref var values = ref this.values;
        var shield = additionalSmithyLevel > 0 ? GetShieldPercent(values.moralePoints, additionalSmithyLevel) : shieldPercent;
        return shield * values.unitsShieldCoefficient + (GetPassiveSkillShieldCoefficient(type) - 1);
    }

    /// <summary>What morale and forges would do for the defence at another morale, with forges of a higher level.</summary>
    public float GetShieldPercent(float morale, int additionalSmithyLevel)
        => GetSmithyShield(GetSmithy(values.currentWeaponLevel + additionalSmithyLevel))
            * battle.morale.GetShieldPercent(GetEffectiveMorale(morale));

    public float GetPassiveSkillShieldCoefficient(PointInfo.Type type) => type switch
    {
        PointInfo.Type.House => values.passiveSkills.buildingDefenceVillage,
        PointInfo.Type.Tower => values.passiveSkills.buildingDefenceTower,
        PointInfo.Type.Smithy => values.passiveSkills.buildingDefenceForge,
        _ => 1,
    };

    public float GetSpeedCoefficient(bool withoutMorale = false) => info.isNeutral || withoutMorale ? 1 : values.speedPercent;

    public float GetUnitsSpeed(bool withoutMorale = false) => values.unitsSpeed * GetSpeedCoefficient(withoutMorale);

    private float GetDamageCoefficient(float damagePercent)
    {
        if (info.isNeutral) return 1;
        ref var values = ref this.values;
        return damagePercent * values.unitsAttackCoefficient * values.manualMorale.attack + (values.passiveSkills.unitAttack - 1);
    }

    /// <summary>None below the first level, and when morale doesn't count.</summary>
    private MoraleInfo.Level? GetEffectiveMorale(float points) => ignoreMorale ? null : battle.morale.GetLevelFromPoints(points);
}
