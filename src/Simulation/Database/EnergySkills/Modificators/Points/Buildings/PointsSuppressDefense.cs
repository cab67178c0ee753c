/*
 * Adds a coefficient to the building's defence values in Apply and subtracts it in Undo, so
 * several effects on one building add up and may end in any order.
 */
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The walls of a building count for less.</summary>
public sealed class PointsSuppressDefense : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>From 0 to 1, where walls count for nothing.</summary>
    public float supressDefenseCoefficient;

    float IModifiableEffectForce.effectForce { get => supressDefenseCoefficient; set => supressDefenseCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsSuppressDefense info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => point.defence.values.suppressDefenseCoefficient += info.supressDefenseCoefficient;

        /// <summary>
        /// Reads the coefficient from info again, so it must stay the same while the effect lasts:
        /// 0.3 added needs 0.3 taken away.
        /// </summary>
        protected override void Undo(PointInfo point)
            => point.defence.values.suppressDefenseCoefficient -= info.supressDefenseCoefficient;
    }
}
