using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Buildings make units faster or slower, depending on how many are inside.</summary>
public sealed class Production : CustomRule
{
    /// <summary>The range tells shares of the room in the building, from 0 to 1.</summary>
    public bool asPercent;

    /// <summary>More units than the first number, and at most as many as the second.</summary>
    public Vector2 range;
    public float factor = 1;

    /// <summary>Only buildings of this level; 0 for all.</summary>
    public int level;

    public override float GetProductionFactor(float value, PointInfo point)
        => (level < 1 || point.level == level) && GarrisonRange.Contains(range, point, asPercent) ? value * factor : value;
}
