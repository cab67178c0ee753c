using KX;
using VL2.Database;

namespace VL2.Gameplay;

/// <summary>
/// Where the living units of one player stand in this tick: towers and armed units find their targets by it. Each cell knows one
/// unit, the last that came. The map is filled anew in every tick and therefore no part of the state.
/// </summary>
public sealed partial class UnitsMap
{
    private readonly Battle battle;
    private readonly Vector2 mapSize;
    private readonly int width;
    private readonly int height;
    private readonly Vector2 cellsPerUnit;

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

    // Only these need to be searched, and emptied before the next tick.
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
        (width, height) = ((int)dimensions.x, (int)dimensions.y);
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
}
