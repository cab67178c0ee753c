using VL2.Database;
using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>A land has one at most, and it belongs to all sides alike.</summary>
internal static class Graveyard
{
    /// <summary>The fewest and the most fallen soldiers for whom a maker can choose to have room.</summary>
    public const int Fewest = 10, Most = 100;

    private const int Usual = 40;

    /// <returns>-1 if there is none.</returns>
    public static int Find(MapData map) => map.points.list.FindLastIndex(point => point.startType == PointType.Graveyard);

    public static int CountRoom(MapData map) => map.environment.graveyard.networkGame.graveyardLimit;

    /// <param name="count">How many of the fallen have to lie there until they rise.</param>
    public static void SetRoom(MapData map, int count = Usual)
    {
        map.environment.graveyard.localGame = Build();
        map.environment.graveyard.networkGame = Build();

        MapEnvironmentModule.Graveyard.Mode Build() => new() { graveyardLimit = count, awaitDuration = 3, blinkCount = 5 };
    }
}
