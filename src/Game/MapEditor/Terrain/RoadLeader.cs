using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>
/// Changes drawn roads that lead through water. A road beside the shore is moved ashore. Any other road goes straight from shore to shore, so that a
/// ford or a bridge can carry it.
/// </summary>
internal static class RoadLeader
{
    /// <summary>How far from the shore a road can be in the water and still count as a road along the shore: half the width of a river.</summary>
    private const float Beside = StrokeConverter.Width / 2;

    /// <summary>The distance that a road keeps from the water after it was moved ashore.</summary>
    private const float Dry = 35;

    /// <summary>The greatest deviation from a straight line with which a road still stays on its bridge.</summary>
    private const float Straight = Crossings.BridgeWidth / 3;

    /// <summary>The usual distance between two points of a road.</summary>
    private const float Spacing = 110;

    /// <summary>The number of points before and after a place from which the road's direction is computed there.</summary>
    private const int Around = 5;

    /// <summary>A limit for roads that still lead through water after they were moved, for example between two lakes.</summary>
    private const int MaxChanges = 20;

    public static void Lead(MapData map)
    {
        using var water = RoadCrossings.FindOpenWater((MapScenery)map.frontObjectSource!);
        foreach (var road in map.routes.list.Where(road => road.isDone))
        {
            road.points[0].position = map.points.list[road.pointFromId].position;
            road.points[^1].position = map.points.list[road.pointToId].position;
            Lead(road, water);
        }
    }

    private static void Lead(MapRoutesModule.SplineRouteInfo road, SKPath water)
    {
        for (var i = 0; i < MaxChanges; i++)
        {
            var points = RoadCrossings.Walk([.. road.points.Select(point => point.position)]);
            var wet = RoadCrossings.FindWet(points, water).Select(wet => (wet.from, wet.to, way: FindWay(points, wet.from, wet.to, water)))
                .FirstOrDefault(wet => wet.way != null);
            if (wet.way == null) return;
            var step = Vector2.Distance(points[0], points[1]);
            Replace(road, wet.from * step - Crossings.Landing, wet.to * step + Crossings.Landing, wet.way);
        }
    }

    /// <summary>Returns a better way for a part of a road in the water; null if the road can stay.</summary>
    private static Vector2[]? FindWay(Vector2[] points, int from, int to, SKPath water)
    {
        var ashore = new[] { 1, -1 }.Select(side => MoveAshore(points, from, to, side, water)).OfType<Vector2[]>()
            .OrderBy(way => MathF.Round(way.Zip(points.Skip(from), Vector2.Distance).Sum())).ThenBy(way => way[way.Length / 2].magnitude)
            .FirstOrDefault(); // if both shores are equally near, the one nearer to the middle of the map, so that all sides get the same road
        if (ashore != null) return Thin(ashore);
        var along = (points[to] - points[from]).normalized;
        var isStraight = Array.TrueForAll(points[from..to], point => MathF.Abs(Vector2.Cross(along, point - points[from])) < Straight);
        return isStraight ? null : Thin(RoadCrossings.Cross(points[from], points[to]));
    }

    /// <summary>Moves a part of a road sideways out of the water; returns null if the shore is too far away.</summary>
    private static Vector2[]? MoveAshore(Vector2[] points, int from, int to, int side, SKPath water)
    {
        var moved = points[from..(to + 1)];
        for (var i = 0; i < moved.Length; i++)
        {
            var along = (points[int.Min(from + i + Around, points.Length - 1)] - points[int.Max(from + i - Around, 0)]).normalized;
            var (aside, distance) = (new Vector2(-along.y, along.x) * side, 0f);
            for (; Crossings.Contains(water, moved[i] + aside * distance); distance += Crossings.Step)
                if (distance > Beside) return null;
            moved[i] += aside * (distance + Dry);
            if (Crossings.Contains(water, moved[i])) return null;
        }
        return moved;
    }

    private static Vector2[] Thin(Vector2[] way)
        => [.. StrokeConverter.Resample(way, (int)(StrokeConverter.LengthOf(way) / Spacing) + 2).Select(Vector2.Round)];

    /// <summary>Replaces the part of a road between two distances from its start. The new points are as broad as the one before them.</summary>
    private static void Replace(MapRoutesModule.SplineRouteInfo road, float start, float end, Vector2[] way)
    {
        var distances = new float[road.points.Count];
        for (var i = 1; i < distances.Length; i++)
            distances[i] = distances[i - 1] + Vector2.Distance(road.points[i - 1].position, road.points[i].position);
        var first = int.Max(0, Array.FindLastIndex(distances, distance => distance < start));
        var last = Array.FindIndex(distances, distance => distance > end);
        if (last < 0) last = distances.Length - 1;
        road.points = [.. road.points[..(first + 1)], .. way.Select(road.points[first].At), .. road.points[last..]];
    }
}
