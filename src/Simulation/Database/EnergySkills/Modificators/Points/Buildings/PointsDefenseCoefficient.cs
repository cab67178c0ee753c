/*
 * Multiplies a building's defence by a factor while the effect is on it; the factor is stored per
 * building so that the end of the effect can divide it out again.
 */
using VL2.Database.Values;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The walls of a building hold better, or worse.</summary>
public sealed class PointsDefenseCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    public FloatWithPercentValue value = new();

    /// <summary>
    /// In the setters, a bare `value` is the assigned number, so `this.` is needed to reach the
    /// field.
    /// </summary>
    float IModifiableEffectForce.effectForce { get => value.value; set => this.value.value = value; }
    float IModifiableEffectForce.effectForceFromValue { get => value.fromValue; set => this.value.fromValue = value; }
    float IModifiableEffectForce.effectForceToValue { get => value.toValue; set => this.value.toValue = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Remembers of each building how much better its walls hold.</summary>
    public sealed class Modificator(PointsDefenseCoefficient info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => ValueOf(point) = point.defence.Change(info.value);

        /// <summary>
        /// Dividing, instead of restoring an earlier number, keeps changes made meanwhile: 2 × 1.5
        /// = 3, doubled elsewhere to 6, ends as 4.
        /// </summary>
        protected override void Undo(PointInfo point) => point.defence.values.personalDefenceValue /= ValueOf(point);
    }
}
