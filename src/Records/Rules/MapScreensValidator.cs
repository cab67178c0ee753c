using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Database.Rules;

/// <summary>Each building must be in view on a screen of its map, and the scroll script must be valid.</summary>
internal sealed class MapScreensValidator : RecordValidator<MapHeader>
{
    /// <summary>
    /// The area in which buildings may lie, relative to the middle of a screen. The view zooms out until all buildings are visible, so a building
    /// outside this area would make everything too small.
    /// </summary>
    private const float Left = -1024, Right = 922, Bottom = -700, Top = 666;

    protected override void Check(MapHeader map)
    {
        if (map.GetCachedData() is not { } data) return;
        var viewports = new MapViewports(map, data);
        for (var i = 0; i < data.pointsOnMap.Count; i++)
            Expect(viewports.FindSeen(data.points.list[i].position).ToArray() is { Length: > 0 } seen && Array.TrueForAll(seen, IsInView),
                $"mapData.points.list.{i}",
                $"Points lie between x {Left} and {Right}, y {Bottom} and {Top}, seen from the middle of a screen");
        var reach = map.size / 2 - MultiscreenModule.halfScreenSize;
        if (!data.environment.battleRoyal.isUsed)
            Expect(viewports.places.All(place => MathF.Abs(place.x) <= reach.x && MathF.Abs(place.y) <= reach.y), "customMapSize",
                "The script leads the screen beyond the map, whose middle is 0, 0");
        var steps = data.environment.mapScrollerConfig.actionSequence ?? [];
        for (var i = 0; i < steps.Length; i++)
            if (FindError(steps[i], data) is { } error) Expect(false, $"mapData.environment.mapScrollerConfig.actionSequence.{i}", error);
    }

    private static bool IsInView(Vector2 seen) => seen is { x: >= Left and <= Right, y: >= Bottom and <= Top };

    private static string? FindError(MapScrollerActionBase step, MapData map) => step switch
    {
        MoveUnitsToPoint move when map.routes.FindRoute(move.pointFrom, move.pointTo, out _) == null => "No route joins these points",
        GotoStep { step: < 0 } => "Steps are counted from 0",
        _ => MissingPoints.Find(step, map).FirstOrDefault(),
    };
}
