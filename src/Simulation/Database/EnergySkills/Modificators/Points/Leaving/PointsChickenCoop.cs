/*
 * Multiplies three values of a unit once, when it is created, by factors read from the info at
 * that moment, so a later change to the info doesn't reach units that already exist.
 */
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes the size, speed and attack of units that leave the building.</summary>
public sealed class PointsChickenCoop : SkillPointModificatorInfoBase, IModifiableEffectForce, IModifiableUnitsSpeed
{
    public float unitAttackCoefficient = 1;
    public float unitSpeedCoefficient = 1;
    public float unitScaleCoefficient = 1;

    float IModifiableEffectForce.effectForce { get => unitAttackCoefficient; set => unitAttackCoefficient = value; }
    float IModifiableUnitsSpeed.unitsEffectSpeed { get => unitSpeedCoefficient; set => unitSpeedCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsChickenCoop info) : PointsModificatorBase(info)
    {
        public override void OnUnitCreated(Unit unit)
        {
            ref var values = ref unit.values;
            // Multiplying keeps what was set on the unit before: a speed coefficient of 1.2 with a
            // factor of 1.5 becomes 1.8, and a factor of 1 changes nothing.
            values.scaleFactor *= info.unitScaleCoefficient;
            values.speedCoefficient *= info.unitSpeedCoefficient;
            values.attackCoefficient *= info.unitAttackCoefficient;
        }
    }
}
