using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Only so many units fit into some buildings. Whoever comes beyond that is lost.</summary>
public sealed class PointLimit : CustomRule
{
    public PointInfo.Type types;
    public int unitsLimit;

    public override int CanIncreaseUnits(int maxValue, PointInfo point) => (types & point.type) != 0 ? unitsLimit : maxValue;

    public override float AddUnits(float value, PointInfo point)
        => (types & point.type) != 0 ? float.Min(value, unitsLimit - point.garrison.value) : value;
}
