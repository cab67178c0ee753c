using System.Runtime.InteropServices;
using KX;

namespace VL2;

/// <summary>An area with straight edges, given by its corners. With fewer than three corners it is empty.</summary>
public struct Polygon(List<Vector2>? points)
{
    /// <summary>The corners. The caller's list isn't copied, so changes to it affect the polygon.</summary>
    public List<Vector2>? points = points;

    /// <summary>Finds the centre and size of the bounding rectangle. Returns false if the polygon is empty.</summary>
    public readonly bool GetBound(out Vector2 center, out Vector2 size)
    {
        center = size = Vector2.zero;
        if (points is not { Count: >= 3 }) return false;
        Vector2 min = points[0], max = points[0];
        foreach (var point in points)
        {
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }
        center = (min + max) / 2;
        size = max - min;
        return true;
    }

    /// <summary>Whether the point is inside, in which case a ray along x crosses the border an odd number of times.</summary>
    public readonly bool TestPoint(Vector2 point) => Contains(CollectionsMarshal.AsSpan(points), point);

    /// <inheritdoc cref="TestPoint"/>
    public static bool Contains(ReadOnlySpan<Vector2> corners, Vector2 point)
    {
        if (corners.Length < 3) return false;
        var isInside = false;
        var from = corners[^1];
        foreach (var to in corners)
        {
            if (IsCrossed(from, to, point)) isInside = !isInside;
            from = to;
        }
        return isInside;
    }

    /// <summary>
    /// Whether a ray from the point along x crosses the edge. A corner with the same y as the point counts as one with a smaller y.
    /// </summary>
    private static bool IsCrossed(Vector2 from, Vector2 to, Vector2 point)
        => from.y > point.y != to.y > point.y
            && point.x <= from.x + (point.y - from.y) / (to.y - from.y) * (to.x - from.x);
}
