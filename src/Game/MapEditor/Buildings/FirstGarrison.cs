using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>The soldiers who wait in a building when a match begins.</summary>
internal static class FirstGarrison
{
    private static readonly int[] inVillage = [4, 6, 9, 10], inTower = [8, 11, 16, 18], inForge = [10, 13, 18, 21], inBurrow = [8, 10, 12, 14];

    /// <summary>How many soldiers usually wait in a building that belongs to nobody, for each difficulty.</summary>
    public static int[] GetUsual(PointType type) => type switch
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

    /// <summary>Lets the same number of soldiers wait in a building, whatever the match is about.</summary>
    public static void Set(MapPointsModule.PointInfo.PointValue value, int soldiers)
    {
        value.startValue = value.maxValueNeutral = soldiers;
        value.startDominationValue = value.maxDominationValue = value.startKingOfTheHillValue = value.maxKingOfTheHillValue = soldiers;
    }
}
