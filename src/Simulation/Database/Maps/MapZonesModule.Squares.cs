using KX;

namespace VL2.Database.Map;

/// <summary>The map in squares, each with the zones that reach into it. Most have none, and that is quickly seen.</summary>
public sealed partial class MapZonesModule
{
    private const float SquareSize = 50;

    private ZoneCoverageDetails[][] squares = [];
    private Vector2 firstSquare;
    private int squareColumns;

    private ZoneCoverageDetails[] FindZonesNear(Vector2 position)
    {
        var (column, row) = FindSquare(position);
        var square = row * squareColumns + column;
        return (uint)column < (uint)squareColumns && (uint)square < (uint)squares.Length ? squares[square] : [];
    }

    private (int column, int row) FindSquare(Vector2 position)
        => ((int)((position.x - firstSquare.x) / SquareSize), (int)((position.y - firstSquare.y) / SquareSize));

    private void LaySquares()
    {
        (squares, squareColumns) = ([], 0);
        if (zoneCoverages.Count == 0) return;
        firstSquare = zoneCoverages.Select(grid => GetCorners(grid).lower).Aggregate(Vector2.Min);
        var (columns, rows) = FindSquare(zoneCoverages.Select(grid => GetCorners(grid).upper).Aggregate(Vector2.Max));
        squareColumns = columns + 1;
        squares = [.. Enumerable.Repeat<ZoneCoverageDetails[]>([], squareColumns * (rows + 1))];
        foreach (var grid in zoneCoverages) AddToSquares(grid);
    }

    private void AddToSquares(ZoneCoverageDetails grid)
    {
        var (lower, upper) = GetCorners(grid);
        var ((left, bottom), (right, top)) = (FindSquare(lower), FindSquare(upper));
        for (var row = bottom; row <= top; row++)
            for (var column = left; column <= right; column++)
                squares[row * squareColumns + column] = [.. squares[row * squareColumns + column], grid];
    }

    /// <summary>A little further out than those of the grid, so that rounding never puts its border into a square without it.</summary>
    private static (Vector2 lower, Vector2 upper) GetCorners(ZoneCoverageDetails grid)
        => (grid.center - grid.size / 2 - Vector2.one, grid.center + grid.size / 2 + Vector2.one);
}
