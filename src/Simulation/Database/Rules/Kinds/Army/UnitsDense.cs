using VL2.Gameplay.Modules.Units;

namespace VL2.Database.CustomRules;

/// <summary>Units leave in rows that are closer together, below a factor of 1, or farther apart.</summary>
public sealed class UnitsDense : MarchRule
{
    public override float GetUnitsDense(float value, UnitGroup group) => Multiply(value, group);
}
