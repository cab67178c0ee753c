using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>
/// Adds fords, bridges, ramps and clearings where barriers separate buildings from each other, and where drawn roads need them.
/// </summary>
internal sealed class Crossings : IDisposable
{
    private const float Cell = 40;

    /// <summary>Half the width of the narrowest gap between barriers that counts as passable.</summary>
    private const float Clearance = 35;

    /// <summary>The cost of a path through a cell of a barrier. Open cells cost almost nothing, so any detour around a barrier is cheaper.</summary>
    private const float PriceOfBuilding = 25;

    /// <summary>The greatest length of a ford through water, and the widths of the crossings.</summary>
    private const float LongestFord = 300, FordWidth = 220, RampWidth = 230;

    public const float BridgeWidth = 125;

    /// <summary>How far the centre line of a crossing extends beyond the barrier on each side.</summary>
    public const float Landing = 30;

    /// <summary>The distance between the places at which a way is examined for barriers.</summary>
    public const float Step = 10;

    /// <summary>How far the search for paths extends beyond the outermost buildings.</summary>
    private const float Border = 155;

    /// <summary>The greatest number of crossings besides one for each building. The way around a huge lake needs several.</summary>
    private const int FurtherCrossings = 8;

    private readonly MapScenery scenery;
    private readonly Vector2[] buildings;
    private readonly Rect land;
    private readonly int columns, rows;
    private readonly SKPath closed;
    private readonly bool[] isClosed;

    private Crossings(MapData map)
    {
        scenery = (MapScenery)map.frontObjectSource!;
        buildings = [.. map.pointsOnMap.Select(point => point.position)];
        var (low, high) = (buildings.Aggregate(Vector2.Min), buildings.Aggregate(Vector2.Max));
        land = new Rect(low.x, low.y, high.x - low.x, high.y - low.y).Inset(-Border);
        columns = (int)(land.width / Cell) + 1;
        rows = (int)(land.height / Cell) + 1;
        closed = BarrierFinder.FindImpassable(scenery);
        using var woods = LandZones.FindWoods(scenery);
        closed.Op(woods, SKPathOp.Union, closed);
        isClosed = [.. Enumerable.Range(0, columns * rows).Select(cell => IsIn(closed, PlaceOf(cell)))];
    }

    /// <summary>
    /// Removes crossings that no longer lead over a barrier, or that were added for a drawn road that has gone or moved, and bridges that a new road
    /// would cross. Adds missing ones.
    /// </summary>
    /// <param name="last">
    /// The map when its crossings were completed for the last time; null if the player hasn't changed it since then, so that its drawn roads stay.
    /// </param>
    /// <returns>Whether the crossings have changed.</returns>
    public static bool Complete(MapData map, Symmetry symmetry, MapData? last = null)
    {
        var scenery = (MapScenery)map.frontObjectSource!;
        var before = (scenery.fords, scenery.bridges, scenery.ramps);
        var roads = RoadCrossings.GetDrawnRoads(map);
        var lastRoads = last == null ? roads : RoadCrossings.GetDrawnRoads(last);
        var (removed, added) = (Without(lastRoads, roads), Without(roads, lastRoads));
        using var barriers = LandBarriers.Find(map);
        Select(crossing => !IsOfRemovedRoad(crossing));
        scenery.bridges = SelectFrom(scenery.bridges, bridge => !IsInTheWay(bridge));
        if (last != null)
        {
            RoadLeader.Lead(map);
            foreach (var road in RoadCrossings.GetDrawnRoads(map))
                foreach (var ends in RoadCrossings.FindMissing(road, scenery)) Add(scenery, ends, symmetry);
        }
        for (var i = 0; i < map.points.list.Count + FurtherCrossings; i++) // limited, so that the loop also ends if new crossings don't help
        {
            using var crossings = new Crossings(map);
            if (!crossings.Build(symmetry)) break;
        }
        Select(IsOverBarrier); // also removes new copies on sides that have no barrier there
        return before != (scenery.fords, scenery.bridges, scenery.ramps);

        static Vector2[][] Without(Vector2[][] roads, Vector2[][] others)
            => Array.FindAll(roads, road => !Array.Exists(others, road.SequenceEqual));

        void Select(Predicate<MapScenery.Shape> isNeeded) => (scenery.fords, scenery.bridges, scenery.ramps)
            = (SelectFrom(scenery.fords, isNeeded), SelectFrom(scenery.bridges, isNeeded), SelectFrom(scenery.ramps, isNeeded));

        static MapScenery.Shape[] SelectFrom(MapScenery.Shape[] crossings, Predicate<MapScenery.Shape> isNeeded)
            => Array.TrueForAll(crossings, isNeeded) ? crossings : Array.FindAll(crossings, isNeeded);

        bool IsOfRemovedRoad(MapScenery.Shape crossing)
        {
            var sides = symmetry.Repeat(crossing.points[0]).Zip(symmetry.Repeat(crossing.points[^1]));
            return Array.Exists(removed, road => sides.Any(ends => RoadCrossings.IsFor(road, ends.First, ends.Second)));
        }

        // A new road gets its own bridge. Where it crosses another bridge, both would look broken.
        bool IsInTheWay(MapScenery.Shape bridge) => Array.Exists(added, road => RoadCrossings.IsAcross(road, bridge))
            && !Array.Exists(roads, road => RoadCrossings.IsFor(road, bridge.points[0], bridge.points[^1]));

        bool IsOverBarrier(MapScenery.Shape crossing)
        {
            using var area = GroundCoordinates.ToPath(crossing);
            return area.Op(barriers, SKPathOp.Intersect) is { IsEmpty: false };
        }
    }

    public void Dispose() => closed.Dispose();

    /// <returns>Whether a crossing was missing.</returns>
    private bool Build(Symmetry symmetry)
    {
        var (distance, from) = Walk();
        var lonely = buildings.Select(CellOf).Where(cell => distance[cell] is >= PriceOfBuilding and < float.PositiveInfinity).ToArray();
        if (lonely.Length == 0) return false;
        List<int> barred = [];
        for (var cell = lonely.MinBy(cell => distance[cell]); from[cell] >= 0; cell = from[cell])
            if (isClosed[cell]) barred.Add(cell);
            else if (barred.Count > 0) break; // the next barrier on the way gets a crossing of its own
        if (barred.Count == 0) return false;
        var inside = barred.FindAll(cell => Contains(closed, PlaceOf(cell)));
        var crossing = inside.Count > 0 ? FindCrossing(PlaceOf(inside[inside.Count / 2]), symmetry)
            : RoadCrossings.Cross(PlaceOf(barred[0]), PlaceOf(from[barred[^1]])); // the way is only too narrow, and becomes broader
        Add(scenery, crossing, symmetry);
        return true;
    }

    /// <summary>
    /// Adds a crossing and its copies on the other sides, except for those that exist. For example, a road through a lake and its copy needs both.
    /// </summary>
    private static void Add(MapScenery scenery, Vector2[] crossing, Symmetry symmetry)
    {
        foreach (var copy in Repeat(crossing, symmetry))
            if (!scenery.fords.Concat(scenery.bridges).Concat(scenery.ramps).Any(known => RoadCrossings.IsBetween(known, copy[0], copy[1])))
                Add(scenery, copy);
    }

    /// <summary>Returns a crossing and its copies on the other sides. A crossing in the middle of the map can be its own copy.</summary>
    private static IEnumerable<Vector2[]> Repeat(Vector2[] crossing, Symmetry symmetry) => symmetry.images.Prepend(SymmetryOperation.self)
        .Select(operation => Array.ConvertAll(crossing, position => position * operation))
        .DistinctBy(ends => (ends[0].x, ends[0].y).CompareTo((ends[1].x, ends[1].y)) < 0 ? (ends[0], ends[1]) : (ends[1], ends[0]));

    private static void Add(MapScenery scenery, Vector2[] points)
    {
        var middle = GroundCoordinates.ToPicture((points[0] + points[1]) / 2);
        using var barriers = BarrierFinder.Find(scenery);
        using var deep = GroundCoordinates.Join([.. scenery.water, .. scenery.chasms]);
        var (isBarrier, isDeep) = (barriers.Contains(middle.X, middle.Y), deep.Contains(middle.X, middle.Y));
        var isShort = Vector2.Distance(points[0], points[1]) < LongestFord && scenery.chasms.Length == 0;
        if (isBarrier && !isDeep) scenery.ramps = [.. scenery.ramps, new() { points = points, width = RampWidth }];
        else if (isDeep && !isShort) scenery.bridges = [.. scenery.bridges, new() { points = points, width = BridgeWidth }];
        else scenery.fords = [.. scenery.fords, new() { points = points, width = FordWidth }]; // clearings in forests are stored as fords, too
    }

    /// <summary>
    /// Returns the ends of a crossing through a place. If its copies on other sides would be close beside it, the crossing moves to the middle
    /// between them, where a single one is enough.
    /// </summary>
    private Vector2[] FindCrossing(Vector2 place, Symmetry symmetry)
    {
        var crossing = FindShortest(place, symmetry);
        var length = Vector2.Distance(crossing[0], crossing[1]);
        Vector2[] near = [place, .. symmetry.images.Where(operation => operation.isMutual).Select(operation => place * operation)
            .Where(copy => Vector2.Distance(place, copy) < length)];
        var middle = near.Aggregate((sum, copy) => sum + copy) / near.Length;
        return Contains(closed, middle) ? FindShortest(middle, symmetry) : crossing;
    }

    /// <summary>
    /// Returns the ends of the shortest straight crossing through a place. Crossings that end where no paths are searched wouldn't help. On an axis
    /// of symmetry, crossings that are their own copies are preferred, because others would form a cross with their copies.
    /// </summary>
    private Vector2[] FindShortest(Vector2 middle, Symmetry symmetry)
    {
        const int ways = 16;
        return Enumerable.Range(0, ways).Select(i =>
        {
            var (sine, cosine) = MathF.SinCos(MathF.PI * i / ways);
            var delta = new Vector2(cosine, sine);
            return new[] { FindShore(middle, delta), FindShore(middle, -delta) };
        }).MinBy(ends => (Array.TrueForAll(ends, land.Contains) ? 0 : 1, Repeat(ends, symmetry).Count(), Vector2.Distance(ends[0], ends[1])))!;
    }

    private Vector2 FindShore(Vector2 position, Vector2 delta)
    {
        for (var i = 0; i < 200 && Contains(closed, position); i++) position += delta * Step;
        position += delta * Landing;
        return Vector2.Round(position);
    }

    /// <summary>Returns the cost of the cheapest path from the first building to each cell, and the previous cell on this path.</summary>
    private (float[] distance, int[] from) Walk()
    {
        var (distance, from) = (new float[columns * rows], new int[columns * rows]);
        Array.Fill(distance, float.PositiveInfinity);
        Array.Fill(from, -1);
        var next = new PriorityQueue<int, float>();
        distance[CellOf(buildings[0])] = 0;
        next.Enqueue(CellOf(buildings[0]), 0);
        while (next.TryDequeue(out var cell, out var gone))
        {
            if (gone > distance[cell]) continue;
            foreach (var neighbour in FindNeighbours(cell))
            {
                var way = gone + (isClosed[neighbour] ? PriceOfBuilding : 0.001f);
                if (way >= distance[neighbour]) continue;
                distance[neighbour] = way;
                from[neighbour] = cell;
                next.Enqueue(neighbour, way);
            }
        }
        return (distance, from);
    }

    private IEnumerable<int> FindNeighbours(int cell)
    {
        if (cell % columns > 0) yield return cell - 1;
        if (cell % columns < columns - 1) yield return cell + 1;
        if (cell >= columns) yield return cell - columns;
        if (cell < columns * (rows - 1)) yield return cell + columns;
    }

    private Vector2 PlaceOf(int cell) => land.position + new Vector2(cell % columns, cell / columns) * Cell;

    private int CellOf(Vector2 position)
    {
        var inside = (position - land.position) / Cell;
        return (int)MathF.Round(inside.y) * columns + (int)MathF.Round(inside.x);
    }

    private static bool IsIn(SKPath area, Vector2 position)
        => Contains(area, position) || Contains(area, position + new Vector2(Clearance, 0)) || Contains(area, position - new Vector2(Clearance, 0))
            || Contains(area, position + new Vector2(0, Clearance)) || Contains(area, position - new Vector2(0, Clearance));

    public static bool Contains(SKPath area, Vector2 position)
    {
        var at = GroundCoordinates.ToPicture(position);
        return area.Contains(at.X, at.Y);
    }
}
