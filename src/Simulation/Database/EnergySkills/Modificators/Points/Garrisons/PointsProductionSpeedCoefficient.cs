using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Villages make units faster, or slower.</summary>
public sealed class PointsProductionSpeedCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>In percent; at -100 nobody is made at all.</summary>
    public int value;

    float IModifiableEffectForce.effectForce { get => value / 100f; set => this.value = (int)MathF.Floor(value * 100); }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionSpeedCoefficient info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => point.houseModule.values.productionSpeedCoefficient += info.value;

        protected override void Undo(PointInfo point) => point.houseModule.values.productionSpeedCoefficient -= info.value;
    }
}
