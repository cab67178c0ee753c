using KX;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Finds the places where drawn roads lead through water, and need a ford or a bridge.</summary>
internal static class RoadCrossings
{
    /// <summary>The greatest distance in pixels between the end of a road's crossing and the road. Both are rounded.</summary>
    private const float Tolerance = 2;

    /// <summary>Returns the points of all drawn roads. Their ends follow the buildings, which may have moved.</summary>
    public static Vector2[][] GetDrawnRoads(MapData map) =>
    [
        .. from road in map.routes.list
           where road.isDone
           let bends = road.points.Skip(1).SkipLast(1).Select(point => point.position)
           select (Vector2[])[map.points.list[road.pointFromId].position, .. bends, map.points.list[road.pointToId].position],
    ];

    /// <summary>
    /// Returns the ends of all missing crossings of a road. Where it bends in the water it gets none, because crossings are straight.
    /// </summary>
    public static List<Vector2[]> FindMissing(Vector2[] road, MapScenery scenery)
    {
        List<Vector2[]> missing = [];
        using var water = GroundCoordinates.Join([.. scenery.water, .. scenery.chasms],
            except: [.. scenery.isles, .. scenery.fords, .. scenery.bridges]);
        var points = StrokeConverter.Resample(road, (int)(StrokeConverter.LengthOf(road) / Crossings.Step) + 2);
        for (var i = 1; i < points.Length; i++)
        {
            var shore = i - 1;
            while (i < points.Length - 1 && Crossings.Contains(water, points[i])) i++;
            if (i - shore < 2) continue;
            var direction = (points[i] - points[shore]).normalized;
            if (Array.TrueForAll(points[shore..i], point => MathF.Abs(Vector2.Cross(direction, point - points[shore])) < Crossings.BridgeWidth / 2))
                missing.Add([Vector2.Round(points[shore] - direction * Crossings.Landing), Vector2.Round(points[i] + direction * Crossings.Landing)]);
        }
        return missing;
    }

    /// <summary>Whether a crossing with these ends was added for a road: the road enters and leaves the water there.</summary>
    public static bool IsFor(Vector2[] road, Vector2 from, Vector2 to)
    {
        var landing = (to - from).normalized * Crossings.Landing;
        var points = StrokeConverter.Resample(road, (int)StrokeConverter.LengthOf(road) + 2);
        return IsOnRoad(from + landing) && IsOnRoad(to - landing);

        bool IsOnRoad(Vector2 shore) => Array.Exists(points, point => Vector2.Distance(point, shore) < Tolerance);
    }
}
