using KX;

namespace Stage.Windows.Layout;

/// <summary>
/// Cells of equal width, row by row, in as many columns as fit when each is at least <paramref name="cellWidth"/> wide.
/// Each row is as high as its highest part, a single one as high as the place.
/// </summary>
public sealed class GridLayout(float cellWidth, float gap, int mostColumns = int.MaxValue) : ILayout
{
    public Vector2 Measure(IReadOnlyList<WindowObject> parts, Vector2 available)
    {
        if (parts.Count == 0) return Vector2.zero;
        var count = Columns(parts.Count, available.x);
        var width = float.IsPositiveInfinity(available.x) ? MathF.Max(cellWidth, parts.Max(part => part.Want(available).x))
            : CellWidth(count, available.x);
        return new(count * (width + gap) - gap, RowHeights(parts, count, width).Sum(height => height + gap) - gap);
    }

    public void Arrange(IReadOnlyList<WindowObject> parts, Rect place)
    {
        if (parts.Count == 0) return;
        var count = Columns(parts.Count, place.width);
        var width = CellWidth(count, place.width);
        var heights = RowHeights(parts, count, width);
        if (heights.Length == 1) heights[0] = place.height;
        var y = place.y;
        for (var i = 0; i < parts.Count; i++)
        {
            if (i > 0 && i % count == 0) y += heights[i / count - 1] + gap;
            var cell = new Rect(place.x + i % count * (width + gap), y, width, heights[i / count]);
            parts[i].Place(cell, parts[i].box.align, parts[i].box.vertical ?? parts[i].box.align);
        }
    }

    private int Columns(int parts, float available)
        => float.IsPositiveInfinity(available) ? Math.Min(parts, mostColumns)
            : Math.Clamp((int)((available + gap) / (cellWidth + gap)), 1, mostColumns);

    private float CellWidth(int count, float available) => MathF.Max(0, (available + gap) / count - gap);

    private static float[] RowHeights(IReadOnlyList<WindowObject> parts, int count, float width)
        => [.. parts.Chunk(count).Select(row => row.Max(part => part.Want(new(width, float.PositiveInfinity)).y))];
}
