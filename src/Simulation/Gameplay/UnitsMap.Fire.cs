using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>Armed units search an area that widens in the direction in which they look.</summary>
public sealed partial class UnitsMap
{
    private readonly float defaultFireRange;

    /// <summary>
    /// The slot of a target for an armed unit, or 0. It searches an area that widens in the direction in which it looks. Straight ahead those at
    /// the far end come first; a unit that looks diagonally begins with its own row.
    /// </summary>
    public int GetTarget(Unit source, float range)
    {
        EnterPresent();
        var (column, row) = FindCell(source.values.position);
        var reach = (int)MathF.Floor((range > 0 ? range : defaultFireRange) * cellsPerUnit.x);
        var half = reach / 2;
        var (x, y) = GetDirection(source.values.orientation);
        for (var step = 0; step <= (y == 0 ? reach : half); step++)
        {
            var (ahead, side) = (half - step, half - (step + 1) / 2);
            var target = x == 0 ? Find(column - ahead, row + y * ahead, 1, 0, 2 * ahead + 1)
                : y == 0 ? Find(column + x * (reach - step), row - side, 0, 1, 2 * side + 1)
                : Find(column, row + y * step, x, 0, reach - 2 * step + 1);
            if (target != 0) return target;
        }
        return 0;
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
    private static (int x, int y) GetDirection(int orientation) => (
        orientation % 4 == 0 ? 0 : orientation < 4 ? 1 : -1,
        orientation is 2 or 6 ? 0 : orientation is 3 or 4 or 5 ? 1 : -1);
}
