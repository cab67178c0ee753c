using VL2.Database;
using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>The graveyard. A map has at most one, which is shared by all sides.</summary>
internal static class Graveyard
{
    /// <summary>The limits for the capacity of a graveyard.</summary>
    public const int Fewest = 10, Most = 100;

    private const int Default = 40;

    /// <returns>The graveyard's index; -1 if there is none.</returns>
    public static int Find(MapData map) => map.points.list.FindLastIndex(point => point.startType == PointType.Graveyard);

    public static int CountRoom(MapData map) => map.environment.graveyard.networkGame.graveyardLimit;

    /// <param name="count">The number of fallen soldiers that the graveyard collects before they rise again.</param>
    public static void SetRoom(MapData map, int count = Default)
    {
        map.environment.graveyard.localGame = Build();
        map.environment.graveyard.networkGame = Build();

        MapEnvironmentModule.Graveyard.Mode Build() => new() { graveyardLimit = count, awaitDuration = 3, blinkCount = 5 };
    }
}
