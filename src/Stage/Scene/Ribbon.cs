using KX;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>A band along a line, with a width and a colour at every point: arrows, lasers, trails, borders.</summary>
public sealed class Ribbon : Node
{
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

    /// <summary>Two triangles between each pair of neighbours.</summary>
    private void Triangulate()
    {
        changed = false;
        var count = (points.Count - 1) * 6;
        if (corners.Length != count) (corners, colors) = (new Vector2[count], new Color[count]);
        for (int i = 1, at = 0; i < points.Count; i++)
        {
            var (from, to) = (i - 1, i);
            Put(ref at, from, 1);
            Put(ref at, from, -1);
            Put(ref at, to, 1);
            Put(ref at, to, 1);
            Put(ref at, from, -1);
            Put(ref at, to, -1);
        }
    }

    private void Put(ref int at, int index, float side)
    {
        var (point, width, color) = points[index];
        corners[at] = point + Across(index) * (side * width / 2);
        colors[at++] = color;
    }

    /// <summary>The unit vector across the ribbon, halfway between the two stretches that meet at a point.</summary>
    private Vector2 Across(int index)
    {
        var before = points[Math.Max(index - 1, 0)].point;
        var after = points[Math.Min(index + 1, points.Count - 1)].point;
        var along = (after - before).normalized;
        return new Vector2(-along.y, along.x);
    }
}
