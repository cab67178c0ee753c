using KX;

namespace VL2;

/// <summary>
/// Keeps a cursor near a group of points: within an outline around them, whose edges bulge a little. Pushing (the force, up to
/// 1 long) stretches the outline, so that the cursor gives way at the border and springs back when released.
/// </summary>
public sealed partial class PointsZone
{
    /// <summary>Within this circle nothing needs a closer look.</summary>
    public Vector2 minCirclePosition { get; set; }
    public float minCircleRadius { get; set; }

    /// <summary>How far the outline lies outside the points.</summary>
    public float pointRadius { get; set; }

    /// <summary>For two points: how far a place may be from both of them together.</summary>
    public float ellipseRadiusSum { get; set; }

    /// <summary>The corners of the outline, clockwise; none around a single point.</summary>
    public List<Vector2> zone { get; } = [];

    /// <summary>One for each edge of the outline.</summary>
    public List<ZoneSegment> segments { get; } = [];

    public PointsZone(IReadOnlyList<Vector2>? points, float pointRadius) => Init(points, pointRadius);

    /// <summary>The point itself, or where it is held back when it lies outside the zone.</summary>
    public Vector2 FilterPoint(Vector2 point, Vector2 force) => zone.Count switch
    {
        < 2 => FilterByOnePoint(point, force),
        2 => FilterByTwoPoints(point, force),
        _ => FilterByPolygon(point, force),
    };

    /// <summary>A radius under a force. At full force it grows by half, divided by <paramref name="c"/>.</summary>
    public static float StretchRadius(float radius, Vector2 force, float c) => radius + force.sqrMagnitude * radius / c * 0.5f;

    private Vector2 FilterByOnePoint(Vector2 point, Vector2 force)
    {
        var radius = StretchRadius(pointRadius, force, 1);
        var offset = point - minCirclePosition;
        return offset.sqrMagnitude <= radius * radius ? point : minCirclePosition + offset.normalized * radius;
    }

    private Vector2 FilterByTwoPoints(Vector2 point, Vector2 force)
    {
        var distances = Vector2.Distance(zone[0], point) + Vector2.Distance(zone[1], point);
        var allowed = StretchRadius(ellipseRadiusSum, force, 2);
        if (distances <= allowed) return point;
        var middle = (zone[0] + zone[1]) / 2;
        return middle + (point - middle) * (allowed / distances);
    }

    private Vector2 FilterByPolygon(Vector2 point, Vector2 force)
    {
        if ((point - minCirclePosition).sqrMagnitude <= minCircleRadius * minCircleRadius) return point;
        foreach (var segment in segments)
            if (segment.FilterPoint(ref point, force)) break;
        return point;
    }
}
