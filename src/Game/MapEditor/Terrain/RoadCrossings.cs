using KX;
using SkiaSharp;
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

    /// <summary>Returns the water and the gorges that armies can't cross yet.</summary>
    public static SKPath FindOpenWater(MapScenery scenery) => GroundCoordinates.Join([.. scenery.water, .. scenery.chasms],
        except: [.. scenery.isles, .. scenery.fords, .. scenery.bridges]);

    /// <summary>Returns the ends of all missing crossings of a road, which is straight there because of the <see cref="RoadLeader"/>.</summary>
    public static List<Vector2[]> FindMissing(Vector2[] road, MapScenery scenery)
    {
        using var water = FindOpenWater(scenery);
        var points = Walk(road);
        return FindWet(points, water).ConvertAll(wet => Cross(points[wet.from], points[wet.to]));
    }

    /// <summary>Returns the ends of a crossing between two shores.</summary>
    public static Vector2[] Cross(Vector2 shore, Vector2 opposite)
    {
        var landing = (opposite - shore).normalized * Crossings.Landing;
        return [Vector2.Round(shore - landing), Vector2.Round(opposite + landing)];
    }

    /// <summary>Returns the points of a road at which it is examined.</summary>
    public static Vector2[] Walk(Vector2[] road) => StrokeConverter.Resample(road, (int)(StrokeConverter.LengthOf(road) / Crossings.Step) + 2);

    /// <summary>Returns the parts of a road in the water: the indexes of the last point before the water and of the first one behind it.</summary>
    public static List<(int from, int to)> FindWet(Vector2[] points, SKPath water)
    {
        List<(int from, int to)> wet = [];
        for (var i = 1; i < points.Length; i++)
        {
            var shore = i - 1;
            while (i < points.Length - 1 && Crossings.Contains(water, points[i])) i++;
            if (i - shore >= 2) wet.Add((shore, i));
        }
        return wet;
    }

    /// <summary>Whether a crossing with these ends was added for a road: the road enters and leaves the water there.</summary>
    public static bool IsFor(Vector2[] road, Vector2 from, Vector2 to)
    {
        var landing = (to - from).normalized * Crossings.Landing;
        var points = StrokeConverter.Resample(road, (int)StrokeConverter.LengthOf(road) + 2);
        return IsOnRoad(from + landing) && IsOnRoad(to - landing);

        bool IsOnRoad(Vector2 shore) => Array.Exists(points, point => Vector2.Distance(point, shore) < Tolerance);
    }

    /// <summary>Whether a crossing has these two ends, in any order.</summary>
    public static bool IsBetween(MapScenery.Shape crossing, Vector2 from, Vector2 to) => new[] { (from, to), (to, from) }
        .Any(ends => Vector2.Distance(crossing.points[0], ends.Item1) < Tolerance && Vector2.Distance(crossing.points[^1], ends.Item2) < Tolerance);

    /// <summary>Whether a road leads across a bridge from side to side, far from both of its ends.</summary>
    public static bool IsAcross(Vector2[] road, MapScenery.Shape bridge)
    {
        using var area = GroundCoordinates.ToPath(bridge);
        var points = Walk(road);
        return Array.Exists(points, point => Crossings.Contains(area, point))
            && Array.TrueForAll(points, point => IsFar(point, bridge.points[0]) && IsFar(point, bridge.points[^1]));

        static bool IsFar(Vector2 point, Vector2 end) => Vector2.Distance(point, end) > Crossings.BridgeWidth;
    }
}
