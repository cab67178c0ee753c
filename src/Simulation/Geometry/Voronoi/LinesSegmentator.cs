using KX;

namespace VoronoiNS;

/// <summary>Finds the outlines of territories among the edges of their cells.</summary>
public static class LinesSegmentator
{
    private const float SquaredTolerance = 0.001f;

    /// <summary>Limits the work per colour. The remaining edges are dropped.</summary>
    private const int MaxSteps = 999;

    /// <summary>
    /// Finds the outlines of all territories, and of the holes in them. An edge that is twice in the list of a colour is between two cells of that
    /// colour, so it isn't part of an outline.
    /// </summary>
    public static List<Zone> GetZones(OrderedDictionary<int, List<Line>> linesByColors)
    {
        var zones = new List<Zone>();
        foreach (var (color, lines) in linesByColors)
            AddZones(zones, color, lines.FindAll(line => lines.Count(line.Equals) == 1));
        // the last corner of a closed outline is the same as the first
        foreach (var zone in zones) zone.points.RemoveAt(0);
        return zones;
    }

    private static void AddZones(List<Zone> zones, int color, List<Line> lines)
    {
        Zone? zone = null;
        Vector2 start = default, end = default;
        for (var step = 0; step < MaxSteps && lines.Count > 0; step++)
        {
            if (zone == null || !FindNextLine(new(default, start, end), lines, out var result, out var cell, out var direction))
            {
                zone = new Zone(color);
                zones.Add(zone);
                (start, end) = (lines[0].p1, lines[0].p2);
                zone.points.Add(new(start, lines[0].cell));
                zone.points.Add(new(end, lines[0].cell));
                lines.RemoveAt(0);
            }
            else if (direction)
            {
                end = result;
                zone.points.Add(new(end, cell));
            }
            else
            {
                start = result;
                zone.points.Insert(0, new(start, cell));
            }
        }
    }

    /// <summary>
    /// Finds and removes the first line that continues a chain of lines at one of its ends. <paramref name="source"/> goes from the start of the
    /// chain to its end. <paramref name="direction"/> is true if the line continues the chain at its end. <paramref name="result"/> is the point to
    /// which the chain then extends.
    /// </summary>
    public static bool FindNextLine(Line source, List<Line> lines, out Vector2 result, out Vector2 cell, out bool direction)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            direction = IsSame(source.p2, line.p1) || IsSame(source.p2, line.p2);
            if (!direction && !IsSame(source.p1, line.p1) && !IsSame(source.p1, line.p2)) continue;
            result = direction
                ? IsSame(source.p2, line.p1) ? line.p2 : line.p1
                : IsSame(source.p1, line.p2) ? line.p1 : line.p2;
            cell = line.cell;
            lines.RemoveAt(i);
            return true;
        }
        (result, cell, direction) = (Vector2.zero, Vector2.zero, false);
        return false;
    }

    private static bool IsSame(Vector2 a, Vector2 b) => (a - b).sqrMagnitude < SquaredTolerance;

    /// <summary>The corners, moved to the right of the outline's direction. If the outline is clockwise, they move inwards.</summary>
    public static List<Vector2> GetLines(Zone zone, float offset)
    {
        var corners = new List<Vector2>(zone.points.Count);
        for (var i = 0; i < zone.points.Count; i++) corners.Add(GetPointWithOffset(zone.points, i, offset));
        return corners;
    }

    public static Vector2 GetPointWithOffset(List<Zone.Point> points, int index, float offset)
    {
        var previous = points[(index + points.Count - 1) % points.Count].point;
        var next = points[(index + 1) % points.Count].point;
        return (Vector2)points[index].GetWithOffset(offset, previous, next);
    }
}

/// <summary>The outline of a territory, or of a hole in it.</summary>
public sealed class Zone(int color)
{
    /// <summary>The key of the territory in the dictionary given to <see cref="LinesSegmentator.GetZones"/>.</summary>
    public int color { get; } = color;

    /// <summary>The corners in the order of the outline, each included once.</summary>
    public List<Point> points { get; } = [];

    /// <summary>A corner of the outline, and the centre of a cell to which it belongs.</summary>
    public readonly record struct Point(Vector2 point, Vector2 cell)
    {
        /// <summary>The corner, moved to the right of the outline's direction.</summary>
        public Vector3 GetWithOffset(float offset, Vector2 prev, Vector2 next)
        {
            var way = ((next - point).normalized + (point - prev).normalized).normalized;
            return point + new Vector2(way.y, -way.x) * offset;
        }
    }
}
