using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>
/// A coarse grid over the map that shows where a skill would be most useful. Computer players share it, and fill it again for each search.
/// </summary>
public sealed class AIHeatmap
{
    private const float CellSize = 102.4f;

    private readonly Module module;
    private readonly int columns;
    private readonly int rows;

    /// <summary>The centre of the map, in cells.</summary>
    private readonly Vector2 center;
    private readonly int[,] weights;

    public AIHeatmap(Module module)
    {
        this.module = module;
        var half = module.battle.multiscreen.GetMapSize() / (2 * CellSize);
        center = new(MathF.Ceiling(half.x), MathF.Ceiling(half.y));
        (columns, rows) = (2 * (int)center.x, 2 * (int)center.y);
        weights = new int[columns, rows];
    }

    public void Clear() => Array.Clear(weights);

    /// <param name="weigh">Returns the weight of a unit; negative for units that should be spared.</param>
    /// <param name="observer">The player for whom the grid is filled. Hidden enemy units are ignored.</param>
    public void AddGroup(UnitGroup group, Func<Unit, int> weigh, Player observer)
    {
        var isFriend = observer.battle.players.InAlliance(group.owner, observer);
        foreach (var unit in group.units)
        {
            if (!isFriend && unit.visibility.invisible) continue;
            var cell = unit.position / CellSize + center;
            if (!unit.values.isDead && cell.x >= 0 && cell.x < columns && cell.y >= 0 && cell.y < rows)
                weights[(int)cell.x, (int)cell.y] += weigh(unit);
        }
    }

    /// <param name="position">A random position in the best cell, so that computer players don't aim perfectly.</param>
    /// <returns>The weight of the best cell; 0 if no cell has a positive weight.</returns>
    public int FindBestPositionAndWeightForAreaSkill(out Vector2 position)
    {
        var (best, bestColumn, bestRow) = (0, 0, 0);
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
                if (weights[column, row] > best) (best, bestColumn, bestRow) = (weights[column, row], column, row);
        position = best == 0 ? default : (new Vector2(bestColumn + module.GetRandom(0, 1), bestRow + module.GetRandom(0, 1)) - center) * CellSize;
        return best;
    }
}
