using KX;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>A band along a line, with a width and a colour at every point, such as an arrow or a flash of lightning.</summary>
public sealed class Ribbon : Node
{
    /// <summary>Width of the faded edge on both sides, for antialiasing.</summary>
    private const float Edge = 1;

    private readonly List<(Vector2 point, float width, Color color)> points = [];
    private Vector2[] corners = [];
    private Color[] colors = [];
    private bool changed;

    public int Count => points.Count;

    public void Clear()
    {
        points.Clear();
        changed = true;
    }

    public void Add(Vector2 point, float width, Color color)
    {
        points.Add((point, width, color));
        changed = true;
    }

    protected override void Draw(Painter painter)
    {
        if (points.Count < 2) return;
        if (changed) Triangulate();
        painter.Triangles(corners, colors);
    }

    /// <summary>Creates the triangles: for each segment two for the band, and two for each of its faded edges.</summary>
    private void Triangulate()
    {
        changed = false;
        var count = (points.Count - 1) * 18;
        if (corners.Length != count) (corners, colors) = (new Vector2[count], new Color[count]);
        for (int to = 1, at = 0; to < points.Count; to++)
        {
            Fill(ref at, to, -1, Edge, -1, 0);
            Fill(ref at, to, -1, 0, 1, 0);
            Fill(ref at, to, 1, 0, 1, Edge);
        }
    }

    /// <summary>
    /// Adds two triangles that fill a strip along one segment of the band. Each long side of the strip is given by the side of the band on which it
    /// lies (-1 or 1), and by its distance outside the band's edge.
    /// </summary>
    private void Fill(ref int at, int to, float side, float beyond, float otherSide, float otherBeyond)
    {
        Put(ref at, to - 1, side, beyond);
        Put(ref at, to - 1, otherSide, otherBeyond);
        Put(ref at, to, side, beyond);
        Put(ref at, to, side, beyond);
        Put(ref at, to - 1, otherSide, otherBeyond);
        Put(ref at, to, otherSide, otherBeyond);
    }

    private void Put(ref int at, int index, float side, float beyond)
    {
        var (point, width, color) = points[index];
        corners[at] = point + Across(index) * (side * (width / 2 + beyond));
        colors[at++] = beyond > 0 ? color.WithAlpha(0) : color;
    }

    /// <summary>The unit vector across the ribbon at a point.</summary>
    private Vector2 Across(int index)
    {
        var before = points[Math.Max(index - 1, 0)].point;
        var after = points[Math.Min(index + 1, points.Count - 1)].point;
        var along = (after - before).normalized;
        return new Vector2(-along.y, along.x);
    }
}
