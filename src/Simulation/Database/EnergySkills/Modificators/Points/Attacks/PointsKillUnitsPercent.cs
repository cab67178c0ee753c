using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Kills a share of the units in a building at once.</summary>
public sealed class PointsKillUnitsPercent : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>From 0 to 1.</summary>
    public float destroyPartOfUnits;

    float IModifiableEffectProportion.effectProportion { get => destroyPartOfUnits; set => destroyPartOfUnits = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <returns>How many have died.</returns>
    public static int KillUnitsOnPoint(Player attacker, SkillModificatorInfoBase effect, PointInfo point, float partValue)
        => point.garrison.KillBySkill(attacker, effect, point.garrison.value * Arithmetic.Clamp01(partValue));

    public sealed class Modificator(PointsKillUnitsPercent info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => KillUnitsOnPoint(owner, info, point, info.destroyPartOfUnits);
    }
}
