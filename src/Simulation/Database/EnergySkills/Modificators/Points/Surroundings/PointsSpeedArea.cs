/*
 * On every tick, multiplies the area speed factor of the units that the filter finds around each
 * building with the effect; the buildings themselves are not changed.
 */
using VL2.Database.EnergySkills.Filters;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes the speed of units while they are near the building.</summary>
public sealed class PointsSpeedArea : SkillPointModificatorInfoBase, IModifiableUnitsSpeed, IModifiableEffectRange
{
    /// <summary>
    /// Multiplied into the units' factor, so 1 changes nothing and 0.5 halves it.
    /// </summary>
    public float speedCoefficient = 1;
    public SkillUnitsFilter affectedUnitsFilter = new();

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => speedCoefficient; set => speedCoefficient = value; }
    float IModifiableEffectRange.effectRange { get => affectedUnitsFilter.inRange; set => affectedUnitsFilter.inRange = value; }

    public override float reach => affectedUnitsFilter.inRange;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsSpeedArea info) : PointsModificatorBase(info)
    {
        protected override void OnTick(float deltaTime)
        {
            // The copied cast takes the building's position, so the search centres there. A unit
            // found around two buildings is multiplied twice: 0.5 becomes 0.25.
            foreach (var point in points)
                foreach (var unit in info.affectedUnitsFilter.FindUnits(skillElement.cast with { position = point.position }))
                    unit.values.areaSpeedCoefficient *= info.speedCoefficient;
        }
    }
}
