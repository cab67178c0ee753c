/*
 * Scales walking speed by the factor inherited from MarchRule, whose filters decide which groups
 * it affects.
 */
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.CustomRules;

/// <summary>Units walk faster or slower.</summary>
public sealed class UnitsSpeed : MarchRule
{
    public override float GetUnitsSpeed(float speed, UnitGroup group) => Multiply(speed, group);

    /// <summary>
    /// Without a group to check, only an unrestricted rule counts.
    /// </summary>
    public override float GetSpeedFactorForAllPointTypes(float factor) => isForAll ? factor * this.factor : factor;
}
