using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>To those who are in a building come more, as a share of them.</summary>
public sealed class PointsReplenishUnits : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>Of the garrison as it is now, from 0 to 1.</summary>
    public float percentToReplenish = 0.5f;

    float IModifiableEffectProportion.effectProportion { get => percentToReplenish; set => percentToReplenish = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsReplenishUnits info) : PointsRefill(info)
    {
        protected override float CountUnits(PointInfo point) => info.percentToReplenish * point.garrison.value;
    }
}
