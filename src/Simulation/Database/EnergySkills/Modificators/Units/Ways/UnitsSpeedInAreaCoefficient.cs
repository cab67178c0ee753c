using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units are faster as long as they are in the area.</summary>
public sealed class UnitsSpeedInAreaCoefficient : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeedInArea
{
    /// <summary>So many times. Several of them multiply.</summary>
    public float speedCoefficient = 1;

    float IModifiableUnitsSpeedInArea.unitsEffectSpeed { get => speedCoefficient; set => speedCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsSpeedInAreaCoefficient info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime) => unit.values.areaSpeedCoefficient *= info.speedCoefficient;
    }
}
