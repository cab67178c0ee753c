using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>
/// A grid with the positions of a player's living units, in which towers and armed units look for targets. Each cell stores only the last unit added
/// to it. The grid is filled anew in each tick, so it isn't part of the state.
/// </summary>
public sealed class UnitsMap
{
    private readonly Battle battle;
    private readonly Vector2 mapSize;
    private readonly int width;
    private readonly int height;
    private readonly Vector2 cellsPerUnit;

    private readonly float defaultFireRange;

    /// <summary>
    /// The slot of the unit in each cell, or 0. The cells of a block are next to each other in memory, since towers search whole blocks.
    /// </summary>
    private readonly int[] cells;

    // What each column and each row adds to the cell index and the block index.
    private readonly (int cell, int block)[] columns;
    private readonly (int cell, int block)[] rows;

    // Blocks are squares of cells.
    private readonly int blockSide;
    private readonly int blockSize;
    private readonly int blockColumns;
    private readonly int blockRows;

    // The blocks that contain units. Only these must be searched, and cleared before the next tick.
    private readonly bool[] isBlockFilled;
    private readonly int[] filledBlocks;
    private int filledBlocksCount;

    /// <summary>All units added in this tick. They are assigned to cells only when something looks for a target.</summary>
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

    /// <summary>Adds a unit. Units outside the map are ignored in searches.</summary>
    public void Set(int unit, Vector2 position) => present.Add((unit, position));

    /// <summary>The slots of the units in a block, row by row from the top. Empty cells are 0, and an empty block has no entries.</summary>
    public ReadOnlySpan<int> GetUnitsIn(int block)
    {
        EnterPresent();
        return isBlockFilled[block] ? cells.AsSpan(block * blockSize, blockSize) : default;
    }

    /// <summary>
    /// Lists the blocks within a range, in the order in which a tower searches them. The result is the same for the maps of all players.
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

    /// <summary>The slot of a target for an armed unit, or 0. Only the area in front of the armed unit is searched.</summary>
    public int GetTarget(Unit source, float range)
    {
        EnterPresent();
        var (column, row) = FindCell(source.values.position);
        var reach = (int)MathF.Floor((range > 0 ? range : defaultFireRange) * cellsPerUnit.x);
        var (x, y) = GetDirection(source.values.orientation);
        if (x == 0) return FindUpOrDown(column, row, y, reach / 2);
        return y == 0 ? FindSideways(column, row, x, reach) : FindDiagonally(column, row, x, y, reach);
    }

    /// <summary>Searches row by row, starting with the farthest and longest.</summary>
    private int FindUpOrDown(int column, int row, int y, int reach)
    {
        for (var ahead = reach; ahead >= 0; ahead--)
            if (Find(column - ahead, row + y * ahead, 1, 0, 2 * ahead + 1) is not 0 and var target) return target;
        return 0;
    }

    /// <summary>Searches column by column, starting with the farthest and longest.</summary>
    private int FindSideways(int column, int row, int x, int reach)
    {
        for (var step = 0; step <= reach; step++)
        {
            var side = reach / 2 - (step + 1) / 2;
            if (Find(column + x * (reach - step), row - side, 0, 1, 2 * side + 1) is not 0 and var target) return target;
        }
        return 0;
    }

    /// <summary>Searches row by row, beginning with the unit's own row, which is the longest.</summary>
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
        filledBlocksCount += isBlockFilled[block] ? 0 : 1; // an if statement would be slower, since the processor can't predict it
        isBlockFilled[block] = true;
    }

    /// <summary>The cell at a position. Columns count from the left, rows from the top.</summary>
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

    /// <summary>The slot of the first visible unit in a line of cells, or 0.</summary>
    private int Find(int column, int row, int stepX, int stepY, int count)
    {
        for (; count > 0; count--, column += stepX, row += stepY)
            if (IsInside(column, row) && cells[GetIndex(column, row, out _)] is not 0 and var unit && battle.units.GetUnit(unit).isTargetable)
                return unit;
        return 0;
    }

    /// <summary>Converts an orientation, which counts clockwise from up, into a step in columns and rows.</summary>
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
