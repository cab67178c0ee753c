using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Fills buildings up to a part of their room.</summary>
public sealed class PointsRecoverUnits : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>Of the room, from 0 to 1.</summary>
    public float recoverPercentTarget = 0.5f;

    /// <summary>So many come at least.</summary>
    public float minValue;

    float IModifiableEffectProportion.effectProportion { get => recoverPercentTarget; set => recoverPercentTarget = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRecoverUnits info) : PointsRefill(info)
    {
        public override float? fillsUpTo => info.recoverPercentTarget;

        protected override float CountUnits(PointInfo point)
            => float.Max(info.minValue, info.recoverPercentTarget * point.garrison.maxValue - point.garrison.value);
    }
}
