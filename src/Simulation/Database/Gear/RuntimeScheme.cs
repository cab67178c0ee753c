namespace VL2.Database;

/// <summary>The shape of a piece of gear, with its stars and diamonds. All positions are relative to the upper left corner of the shape.</summary>
/// <param name="cells">The cells that the piece covers, row by row.</param>
/// <param name="stars">The cells in which another piece can add a star.</param>
/// <param name="diamonds">The cells that artifacts have to cover before the piece's own stars count.</param>
public sealed record RuntimeScheme(int rows, int columns, HeroInventoryCellPosition[] cells, HeroInventoryCellPosition[] stars,
    HeroInventoryCellPosition[] diamonds)
{
    public const char Cell = '#', Star = '*', Diamond = '+';

    /// <summary>Reads a drawing such as <c>["*##", " # "]</c>: a piece of three cells, with a star to its left.</summary>
    public static RuntimeScheme Read(string[] drawing)
    {
        HeroInventoryCellPosition[] cells = [.. Find(Cell)];
        if (cells.Length == 0) return new(0, 0, [], [], []);
        var (top, left) = (cells.Min(cell => cell.row), cells.Min(cell => cell.column));
        var (rows, columns) = (cells.Max(cell => cell.row) - top + 1, cells.Max(cell => cell.column) - left + 1);
        return new(rows, columns, Move(cells), Move(Find(Star)), Move(Find(Diamond)));

        IEnumerable<HeroInventoryCellPosition> Find(char sign) => drawing.SelectMany((line, row)
            => line.Index().Where(place => place.Item == sign).Select(place => new HeroInventoryCellPosition(row, place.Index)));

        HeroInventoryCellPosition[] Move(IEnumerable<HeroInventoryCellPosition> positions)
            => [.. positions.Select(position => new HeroInventoryCellPosition(position.row - top, position.column - left))];
    }

    /// <summary>Turns the shape a quarter clockwise.</summary>
    public RuntimeScheme Turn() => new(columns, rows, Turn(cells), Turn(stars), Turn(diamonds));

    private HeroInventoryCellPosition[] Turn(HeroInventoryCellPosition[] positions)
        => [.. positions.Select(position => new HeroInventoryCellPosition(position.column, rows - 1 - position.row)).Order()];
}
