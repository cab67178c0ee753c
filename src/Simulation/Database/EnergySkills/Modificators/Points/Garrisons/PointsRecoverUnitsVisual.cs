using VL2.Database.Skills;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>While a player aims, buildings show how full the skill would make them. Once it is cast there is nothing left to do.</summary>
public sealed class PointsRecoverUnitsVisual : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>Of the room, from 0 to 1.</summary>
    public float recoverPercentTarget = 0.5f;

    float IModifiableEffectProportion.effectProportion { get => recoverPercentTarget; set => recoverPercentTarget = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRecoverUnitsVisual info) : PointsModificatorBase(info)
    {
        public override bool OnActivate(List<IModifiable>? targets) => false;
    }
}
