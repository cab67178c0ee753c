using KX;

namespace VL2;

/// <summary>How the outline is drawn around the points.</summary>
public sealed partial class PointsZone
{
    /// <summary>Without points the zone is the origin alone.</summary>
    public void Init(IReadOnlyList<Vector2>? points, float pointRadius)
    {
        if (points is not { Count: > 0 }) return;
        this.pointRadius = pointRadius;
        if (points.Count == 1)
        {
            minCirclePosition = points[0];
            minCircleRadius = pointRadius;
            return;
        }
        if (points.Count == 2) ellipseRadiusSum = Vector2.Distance(points[0], points[1]) + 2 * pointRadius;
        MakeZone(CreatePoligonChain(points));
    }

    /// <summary>The outermost points, clockwise from the one farthest along x.</summary>
    public static List<Vector2> CreatePoligonChain(IReadOnlyList<Vector2> points)
    {
        if (points.Count < 4) return [.. points];
        var start = points[0];
        foreach (var point in points)
            if (point.x > start.x) start = point;
        var chain = new List<Vector2> { start };
        while (FindNextCorner(points, chain) is { } next && next != start) chain.Add(next);
        return chain;
    }

    /// <summary>
    /// The first point that has all others to the right of the way there. Used corners don't count: points in a row could
    /// lead in circles.
    /// </summary>
    private static Vector2? FindNextCorner(IReadOnlyList<Vector2> points, List<Vector2> chain)
    {
        var current = chain[^1];
        foreach (var candidate in points)
            if (candidate != current && chain.IndexOf(candidate) <= 0 && HasAllToTheRight(new(current, candidate), points))
                return candidate;
        return null;
    }

    private static bool HasAllToTheRight(Line2D line, IReadOnlyList<Vector2> points)
    {
        foreach (var point in points)
            if (!line.IsPointOnTheLine(point) && !line.IsPointInRightSide(point)) return false;
        return true;
    }

    /// <summary>Pushes the corners outwards and joins them.</summary>
    public void MakeZone(List<Vector2> points)
    {
        var center = Average(points);
        zone.Clear();
        foreach (var point in points) zone.Add(point + (point - center).normalized * pointRadius);

        minCirclePosition = Average(zone);
        segments.Clear();
        var nearestEdge = float.PositiveInfinity;
        for (var i = 0; i < zone.Count; i++)
        {
            Vector2 from = zone[i], to = zone[(i + 1) % zone.Count];
            segments.Add(new ZoneSegment(from, to, minCirclePosition, pointRadius));
            var distance = new Line2D(from, to).GetSqrDistanceToPoint(minCirclePosition);
            // an edge between two corners on the same place has no distance
            if (distance < nearestEdge) nearestEdge = distance;
        }
        minCircleRadius = MathF.Sqrt(nearestEdge);
    }

    private static Vector2 Average(List<Vector2> points)
    {
        var sum = Vector2.zero;
        foreach (var point in points) sum += point;
        return sum / points.Count;
    }
}
