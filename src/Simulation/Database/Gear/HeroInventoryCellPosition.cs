namespace VL2.Database;

/// <summary>A cell of a grid, from the upper left corner. Also one beside it, for what counts around a piece.</summary>
public readonly record struct HeroInventoryCellPosition(int row, int column) : IComparable<HeroInventoryCellPosition>
{
    /// <summary>Row by row.</summary>
    public int CompareTo(HeroInventoryCellPosition other) => (row, column).CompareTo((other.row, other.column));
}
