using KX;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Calculates the total area of the things inside a rectangle of the screen, multiplied by their weights. It uses a summed-area table, so that a
/// query takes the same time for hundreds of things as for one.
/// </summary>
internal sealed class SummedAreaTable
{
    private const float Cell = 12;

    private readonly int columns, rows;
    private readonly double[] sums;

    /// <param name="things">The rectangles that the things cover on the screen, and the factor by which their area is multiplied.</param>
    public SummedAreaTable(Vector2 screen, params (IEnumerable<Rect> places, float weight)[] things)
    {
        columns = 1 + (int)MathF.Ceiling(screen.x / Cell);
        rows = 1 + (int)MathF.Ceiling(screen.y / Cell);
        sums = new double[columns * rows];
        foreach (var (places, weight) in things)
            foreach (var bounds in places) Add(bounds, weight);
        for (var i = columns; i < sums.Length; i++)
            if (i % columns > 0) sums[i] += sums[i - 1] + sums[i - columns] - sums[i - columns - 1];
    }

    public float Of(Rect bounds)
        => (float)(Sum(bounds.xMax, bounds.yMax) - Sum(bounds.x, bounds.yMax) - Sum(bounds.xMax, bounds.y) + Sum(bounds.x, bounds.y));

    /// <summary>Adds an area to all cells that it touches. The value of a cell is stored at its lower right corner.</summary>
    private void Add(Rect bounds, float weight)
    {
        var left = int.Max(0, (int)(bounds.x / Cell));
        var right = int.Min(columns - 2, (int)(bounds.xMax / Cell));
        var top = int.Max(0, (int)(bounds.y / Cell));
        var bottom = int.Min(rows - 2, (int)(bounds.yMax / Cell));
        for (var row = top; row <= bottom; row++)
        {
            var height = MathF.Min(bounds.yMax, (row + 1) * Cell) - MathF.Max(bounds.y, row * Cell);
            for (var column = left; column <= right; column++)
            {
                var width = MathF.Min(bounds.xMax, (column + 1) * Cell) - MathF.Max(bounds.x, column * Cell);
                if (width > 0 && height > 0) sums[(row + 1) * columns + column + 1] += weight * width * height;
            }
        }
    }

    /// <summary>The sum of everything above and to the left of a position, interpolated between the corners of the grid.</summary>
    private double Sum(float x, float y)
    {
        x = float.Clamp(x / Cell, 0, columns - 1.001f);
        y = float.Clamp(y / Cell, 0, rows - 1.001f);
        var (column, row) = ((int)x, (int)y);
        var right = x - column;
        var below = y - row;
        var corner = row * columns + column;
        var above = sums[corner] + (sums[corner + 1] - sums[corner]) * right;
        return above + (sums[corner + columns] + (sums[corner + columns + 1] - sums[corner + columns]) * right - above) * below;
    }
}
