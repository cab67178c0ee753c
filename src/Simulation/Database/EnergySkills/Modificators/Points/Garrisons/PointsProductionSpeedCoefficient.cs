using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Villages make units faster, or slower.</summary>
public sealed class PointsProductionSpeedCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>In percent; at -100 nobody is made at all.</summary>
    public int value;

    float IModifiableEffectForce.effectForce { get => value / 100f; set => this.value = (int)MathF.Floor(value * 100); }

    /// <summary>What all skills on a building add together, in percent.</summary>
    public static int FindFor(PointInfo point) => point.modificators.OfType<Modificator>().Sum(effect => effect.percent);

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionSpeedCoefficient info) : PointsModificatorBase(info)
    {
        public int percent => info.value;

        protected override void Apply(PointInfo point) => point.houseModule.values.productionSpeedCoefficient += percent;

        protected override void Undo(PointInfo point) => point.houseModule.values.productionSpeedCoefficient -= percent;
    }
}
