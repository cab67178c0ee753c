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
        squares = [];
        if (zoneCoverages.Count == 0) return;
        var margin = Vector2.one;
        firstSquare = zoneCoverages.Select(grid => grid.center - grid.size / 2 - margin).Aggregate(Vector2.Min);
        var (columns, rows) = FindSquare(zoneCoverages.Select(grid => grid.center + grid.size / 2 + margin).Aggregate(Vector2.Max));
        squareColumns = columns + 1;
        squares = [.. Enumerable.Range(0, squareColumns * (rows + 1)).Select(square => zoneCoverages
            .Where(grid => Reaches(grid, square % squareColumns, square / squareColumns)).ToArray())];

        bool Reaches(ZoneCoverageDetails grid, int column, int row)
        {
            var (left, bottom) = FindSquare(grid.center - grid.size / 2 - margin);
            var (right, top) = FindSquare(grid.center + grid.size / 2 + margin);
            return column >= left && column <= right && row >= bottom && row <= top;
        }
    }
}
