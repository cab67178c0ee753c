using KX;

namespace Stage.Windows.Layout;

/// <summary>Places parts in a grid of equally wide columns. <paramref name="cellWidth"/> is their minimum width, if there is enough space.</summary>
public sealed class GridLayout(float cellWidth, float gap, int maxColumns = int.MaxValue) : ILayout
{
    /// <summary>How far cells may be widened to fill the space, as a multiple of their minimum width. Wider cells look empty.</summary>
    private const float WidestCell = 2;

    /// <summary>Whether to enlarge the cells to fill the space.</summary>
    public bool fillsPlace { get; init; }

    /// <summary>Whether to use fewer, wider cells per row rather than leave the last row half empty.</summary>
    public bool hasEvenRows { get; init; }

    /// <summary>With <see cref="hasEvenRows"/>, the number of columns is chosen for at most this many parts. Further parts don't change it.</summary>
    public int maxEvenParts { get; set; } = int.MaxValue;

    public Vector2 Measure(List<PlacedNode> parts, Vector2 available)
    {
        if (parts.Count == 0) return Vector2.zero;
        var count = Columns(parts.Count, available.x);
        var width = float.IsPositiveInfinity(available.x) ? MathF.Max(cellWidth, parts.Max(part => part.GetDesiredSize(available).x))
            : CellWidth(count, available.x);
        return new(count * (width + gap) - gap, Total(RowHeights(parts, count, width)));
    }

    public void Arrange(List<PlacedNode> parts, Rect place)
    {
        if (parts.Count == 0) return;
        var count = fillsPlace ? ColumnsToFill(parts, place) : Columns(parts.Count, place.width);
        var width = CellWidth(count, place.width);
        var heights = RowHeights(parts, count, width);
        if (fillsPlace) Stretch(heights, place.height, width);
        else if (heights.Length == 1) heights[0] = place.height;
        var y = place.y;
        for (var i = 0; i < parts.Count; i++)
        {
            if (i > 0 && i % count == 0) y += heights[i / count - 1] + gap;
            var cell = new Rect(place.x + i % count * (width + gap), y, width, heights[i / count]);
            parts[i].Place(cell, parts[i].box.align, parts[i].box.vertical ?? parts[i].box.align);
        }
    }

    private int Columns(int parts, float available)
    {
        if (float.IsPositiveInfinity(available)) return Math.Min(parts, maxColumns);
        var most = Math.Clamp((int)((available + gap) / (cellWidth + gap)), 1, maxColumns);
        var even = Math.Min(parts, maxEvenParts);
        return hasEvenRows && even > most ? DivideUp(even, DivideUp(even, most)) : most;
    }

    private static int DivideUp(int number, int by) => (number + by - 1) / by;

    /// <summary>Chooses as few columns as the height allows, because fewer columns make larger cells.</summary>
    private int ColumnsToFill(List<PlacedNode> parts, Rect place)
    {
        var most = Columns(parts.Count, place.width);
        var fewest = (int)MathF.Ceiling((place.width + gap) / (WidestCell * cellWidth + gap));
        for (var count = fewest; count < most; count++)
            if (Total(RowHeights(parts, count, CellWidth(count, place.width))) <= place.height) return count;
        return most;
    }

    /// <summary>Distributes the remaining height over the rows. No cell is stretched beyond a square.</summary>
    private void Stretch(float[] heights, float available, float width)
    {
        var share = (available - Total(heights)) / heights.Length;
        for (var i = 0; i < heights.Length; i++) heights[i] = MathF.Max(heights[i], MathF.Min(heights[i] + share, width));
    }

    private float Total(float[] heights) => heights.Sum(height => height + gap) - gap;

    private float CellWidth(int count, float available) => MathF.Max(0, (available + gap) / count - gap);

    private static float[] RowHeights(List<PlacedNode> parts, int count, float width)
        => [.. parts.Chunk(count).Select(row => row.Max(part => part.GetDesiredSize(new(width, float.PositiveInfinity)).y))];
}
