using KX;

namespace VL2.Gameplay;

/// <summary>Towers search the blocks within their range.</summary>
public sealed partial class UnitsMap
{
    /// <summary>The slots of the units in a block, row by row from above; 0 where nobody stands.</summary>
    public ReadOnlySpan<int> GetUnitsIn(int block)
    {
        EnterPresent();
        return isBlockFilled[block] ? cells.AsSpan(block * blockSize, blockSize) : default;
    }

    /// <summary>
    /// Lists the blocks that a range can reach in the order in which they are searched: first those beside the tower, from both
    /// ends inwards, then the rows below and above it, one after the other. All players' maps have the same blocks.
    /// </summary>
    public void GetGridIndexesInRangeSquare(List<int> result, Vector2 position, float rangeX, float rangeY)
    {
        result.Clear();
        if (rangeX <= 0) return;
        var (column, row) = FindCell(position);
        (column, row) = (column / blockSide, row / blockSide);
        var reachX = (int)MathF.Ceiling(rangeX / mapSize.x * blockColumns);
        var reachY = (int)MathF.Ceiling(rangeY / mapSize.y * blockRows);
        for (var y = 0; y <= reachY; y++)
            for (var x = reachX; x >= 0; x--)
            {
                AddBlock(result, column - x, row + y);
                AddBlock(result, column + x, row + y);
                AddBlock(result, column + x, row - y);
                AddBlock(result, column - x, row - y);
            }
    }

    private void AddBlock(List<int> result, int column, int row)
    {
        if ((uint)column >= (uint)blockColumns || (uint)row >= (uint)blockRows) return;
        var block = row * blockColumns + column;
        if (!result.Contains(block)) result.Add(block);
    }
}
