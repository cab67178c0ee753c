using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>The garrisons of buildings at the start of a match.</summary>
internal static class StartGarrison
{
    private static readonly int[] inVillage = [4, 6, 9, 10], inTower = [8, 11, 16, 18], inForge = [10, 13, 18, 21], inBurrow = [8, 10, 12, 14];

    /// <summary>Returns the usual garrisons of a neutral building, one for each difficulty.</summary>
    public static int[] GetDefault(PointType type) => type switch
    {
        PointType.Tower => inTower,
        PointType.Smithy => inForge,
        PointType.Cave => inBurrow,
        PointType.Graveyard => [0, 0, 0, 0],
        _ => inVillage,
    };

    public static MapPointsModule.PointInfo.PointValue Make(int soldiers)
    {
        var value = new MapPointsModule.PointInfo.PointValue();
        Set(value, soldiers);
        return value;
    }

    /// <summary>Sets the same garrison for all win modes.</summary>
    public static void Set(MapPointsModule.PointInfo.PointValue value, int soldiers)
    {
        value.startValue = value.maxValueNeutral = soldiers;
        value.startDominationValue = value.maxDominationValue = value.startKingOfTheHillValue = value.maxKingOfTheHillValue = soldiers;
    }
}
