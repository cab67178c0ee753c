using KX;

namespace VL2;

/// <summary>Fills a polygon with triangles by cutting off one corner after the other. Its edges must not cross.</summary>
public sealed class Triangulator(Vector2[] points)
{
    private readonly List<Vector2> m_points = [.. points];

    /// <summary>Three indices of points for each triangle, clockwise. Crossed edges leave part of the area empty.</summary>
    public int[] Triangulate()
    {
        if (m_points.Count < 3) return [];
        var corners = CornersCounterClockwise();
        var triangles = new List<int>();
        var triesLeft = 2 * corners.Count;
        var v = corners.Count - 1;
        while (corners.Count > 2)
        {
            if (triesLeft-- == 0) return [.. triangles];
            var u = v < corners.Count ? v : 0;
            v = (u + 1) % corners.Count;
            var w = (v + 1) % corners.Count;
            if (!Snip(u, v, w, corners)) continue;
            triangles.AddRange([corners[u], corners[v], corners[w]]);
            corners.RemoveAt(v);
            triesLeft = 2 * corners.Count;
        }
        triangles.Reverse();
        return [.. triangles];
    }

    private List<int> CornersCounterClockwise()
    {
        var corners = Enumerable.Range(0, m_points.Count).ToList();
        if (Area() <= 0) corners.Reverse();
        return corners;
    }

    /// <summary>Positive when the corners run counter-clockwise.</summary>
    private float Area()
    {
        var area = 0f;
        var previous = m_points[^1];
        foreach (var point in m_points)
        {
            area += Vector2.Cross(previous, point);
            previous = point;
        }
        return area / 2;
    }

    /// <summary>Whether the corner v can be cut off: it points outwards, and no other corner lies in its triangle.</summary>
    private bool Snip(int u, int v, int w, List<int> corners)
    {
        Vector2 a = m_points[corners[u]], b = m_points[corners[v]], c = m_points[corners[w]];
        if (Vector2.Cross(b - a, c - a) <= 0) return false;
        for (var i = 0; i < corners.Count; i++)
            if (i != u && i != v && i != w && InsideTriangle(a, b, c, m_points[corners[i]])) return false;
        return true;
    }

    private static bool InsideTriangle(Vector2 a, Vector2 b, Vector2 c, Vector2 point)
        => Vector2.Cross(c - b, point - b) >= 0
            && Vector2.Cross(b - a, point - a) >= 0
            && Vector2.Cross(a - c, point - c) >= 0;
}
