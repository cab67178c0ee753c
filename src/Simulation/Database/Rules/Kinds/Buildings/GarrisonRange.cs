using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>For rules that look at how many are in a building.</summary>
internal static class GarrisonRange
{
    /// <param name="range">There have to be more than the first number, and at most as many as the second.</param>
    /// <param name="asShare">Both are shares of the room in the building.</param>
    public static bool Contains(Vector2 range, PointInfo point, bool asShare)
    {
        var count = asShare ? point.garrison.value / point.garrison.maxValue : point.garrison.value;
        return count > range.x && count <= range.y;
    }
}
