using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>
/// Where the living units of one player stand in this tick: towers and armed units find their targets by it. Each cell knows one
/// unit, the last that came. The map is filled anew in every tick and therefore no part of the state.
/// </summary>
public sealed class UnitsMap
{
    private readonly Battle battle;
    private readonly Vector2 mapSize;
    private readonly int width;
    private readonly int height;
    private readonly Vector2 cellsPerUnit;

    private readonly float defaultFireRange;

    /// <summary>The slots of the units, block by block, so that a tower finds all that matter to it side by side.</summary>
    private readonly int[] cells;

    // What each column and each row gives to the index of a cell, and to that of its block.
    private readonly (int cell, int block)[] columns;
    private readonly (int cell, int block)[] rows;

    // Blocks are squares of cells.
    private readonly int blockSide;
    private readonly int blockSize;
    private readonly int blockColumns;
    private readonly int blockRows;

    // The blocks in which anybody stands: only they need to be searched, and emptied before the next tick.
    private readonly bool[] isBlockFilled;
    private readonly int[] filledBlocks;
    private int filledBlocksCount;

    /// <summary>
    /// All who have come in this tick. They get their cells only when somebody looks for a target: mostly every tower waits for its next shot.
    /// </summary>
    private readonly List<(int unit, Vector2 position)> present = [];
    private int enteredCount;

    public UnitsMap(Battle battle)
    {
        this.battle = battle;
        var units = battle.parameters.units;
        var dimensions = battle.battleRoyal != null ? units.unitsMapDimensionsBattleRoyal : units.unitsMapDimensions;
        mapSize = battle.multiscreen.GetMapSize();
        dimensions = new(dimensions.x * mapSize.x / MapHeader.screenSize.x, dimensions.y * mapSize.y / MapHeader.screenSize.y);
        width = (int)dimensions.x;
        height = (int)dimensions.y;
        cellsPerUnit = new(width / mapSize.x, height / mapSize.y);
        blockSide = units.unitsGridMultiplier;
        blockSize = blockSide * blockSide;
        blockColumns = (width + blockSide - 1) / blockSide;
        blockRows = (height + blockSide - 1) / blockSide;
        cells = new int[blockColumns * blockRows * blockSize];
        columns = [.. Enumerable.Range(0, width).Select(column => (column / blockSide * blockSize + column % blockSide, column / blockSide))];
        rows = [.. Enumerable.Range(0, height).Select(row => row / blockSide * blockColumns)
            .Select((block, row) => (block * blockSize + row % blockSide * blockSide, block))];
        isBlockFilled = new bool[blockColumns * blockRows];
        filledBlocks = new int[blockColumns * blockRows + 1];
        defaultFireRange = battle.parameters.unitsAttack.GetCurrentConfig().attackDistance;
    }

    public void Clear()
    {
        foreach (var block in filledBlocks.AsSpan(0, filledBlocksCount))
        {
            isBlockFilled[block] = false;
            cells.AsSpan(block * blockSize, blockSize).Clear();
        }
        filledBlocksCount = enteredCount = 0;
        present.Clear();
    }

    /// <summary>Adds a unit. One outside the map can't be found.</summary>
    public void Set(int unit, Vector2 position) => present.Add((unit, position));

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

    /// <summary>The slot of a target for an armed unit, or 0. It searches an area that widens in the direction in which the unit looks.</summary>
    public int GetTarget(Unit source, float range)
    {
        EnterPresent();
        var (column, row) = FindCell(source.values.position);
        var reach = (int)MathF.Floor((range > 0 ? range : defaultFireRange) * cellsPerUnit.x);
        var (x, y) = GetDirection(source.values.orientation);
        if (x == 0) return FindUpOrDown(column, row, y, reach / 2);
        return y == 0 ? FindSideways(column, row, x, reach) : FindDiagonally(column, row, x, y, reach);
    }

    /// <summary>Searches row by row, the farthest and longest first.</summary>
    private int FindUpOrDown(int column, int row, int y, int reach)
    {
        for (var ahead = reach; ahead >= 0; ahead--)
            if (Find(column - ahead, row + y * ahead, 1, 0, 2 * ahead + 1) is not 0 and var target) return target;
        return 0;
    }

    /// <summary>Searches column by column, the farthest and longest first.</summary>
    private int FindSideways(int column, int row, int x, int reach)
    {
        for (var step = 0; step <= reach; step++)
        {
            var side = reach / 2 - (step + 1) / 2;
            if (Find(column + x * (reach - step), row - side, 0, 1, 2 * side + 1) is not 0 and var target) return target;
        }
        return 0;
    }

    /// <summary>Searches row by row, beginning with the unit's own, which is the longest.</summary>
    private int FindDiagonally(int column, int row, int x, int y, int reach)
    {
        for (var step = 0; step <= reach / 2; step++)
            if (Find(column, row + y * step, x, 0, reach - 2 * step + 1) is not 0 and var target) return target;
        return 0;
    }

    private void EnterPresent()
    {
        for (; enteredCount < present.Count; enteredCount++) Enter(present[enteredCount].unit, present[enteredCount].position);
    }

    private void Enter(int unit, Vector2 position)
    {
        var (x, y) = (cellsPerUnit.x * (position.x + mapSize.x * 0.5f), cellsPerUnit.y * (position.y + mapSize.y * 0.5f));
        if (!(x >= 0 && x < width && y >= 0 && y < height)) return;
        cells[GetIndex((int)x, height - 1 - (int)y, out var block)] = unit;
        filledBlocks[filledBlocksCount] = block;
        filledBlocksCount += isBlockFilled[block] ? 0 : 1; // to ask first would take longer: nobody can foresee the answer
        isBlockFilled[block] = true;
    }

    /// <summary>The cell at a place. Columns count from the left, rows from above.</summary>
    private (int column, int row) FindCell(Vector2 position) => (
        (int)MathF.Floor(cellsPerUnit.x * (position.x + mapSize.x * 0.5f)),
        height - 1 - (int)MathF.Floor(cellsPerUnit.y * (position.y + mapSize.y * 0.5f)));

    private bool IsInside(int column, int row) => (uint)column < (uint)width && (uint)row < (uint)height;

    private int GetIndex(int column, int row, out int block)
    {
        var (ofColumn, ofRow) = (columns[column], rows[row]);
        block = ofColumn.block + ofRow.block;
        return ofColumn.cell + ofRow.cell;
    }

    private void AddBlock(List<int> result, int column, int row)
    {
        if ((uint)column >= (uint)blockColumns || (uint)row >= (uint)blockRows) return;
        var block = row * blockColumns + column;
        if (!result.Contains(block)) result.Add(block);
    }

    /// <summary>The first unit that can be seen in a line of cells.</summary>
    private int Find(int column, int row, int stepX, int stepY, int count)
    {
        for (; count > 0; count--, column += stepX, row += stepY)
            if (IsInside(column, row) && cells[GetIndex(column, row, out _)] is not 0 and var unit && battle.units.GetUnit(unit).isInSight)
                return unit;
        return 0;
    }

    /// <summary>The direction in columns and rows, for an orientation that counts clockwise from above.</summary>
    private static (int x, int y) GetDirection(int orientation) => orientation switch
    {
        0 => (0, -1),
        1 => (1, -1),
        2 => (1, 0),
        3 => (1, 1),
        4 => (0, 1),
        5 => (-1, 1),
        6 => (-1, 0),
        _ => (-1, -1),
    };
}
