using VL2.Database;
using Cell = VL2.Database.HeroPassiveGraph.Grid.Item;

namespace VL2.Content.Rules;

/// <summary>All skills in a hero's tree have to be learnable: a skill opens only when all that lead to it have been learned.</summary>
internal sealed class HeroTreeValidator : RecordValidator<HeroPassiveGraph>
{
    protected override void Check(HeroPassiveGraph tree)
    {
        var (grid, cells) = (tree.grid, tree.grid.items);
        var room = int.Max(grid.width, 0) * int.Max(grid.height, 0);
        Expect(cells.Length == room, "grid", $"{grid.width} x {grid.height} cells are {room}, and here are {cells.Length}");
        var closed = FindClosed(cells);
        var tags = new HashSet<int>();
        foreach (var (place, cell) in cells.Index())
        {
            if (cell.IsEmpty()) continue;
            var at = $"grid.items.{place}";
            Expect(tags.Add(cell.tag), at, $"The skill {cell.tag} stands in this tree already");
            Expect(!closed.Contains(cell.tag), at, $"The skill {cell.tag} can't be learned, because it requires itself");
        }
    }

    /// <summary>Simulates learning all skills step by step, and returns the tags of those that can never be learned.</summary>
    private static HashSet<int> FindClosed(Cell[] cells)
    {
        var closed = cells.Where(cell => !cell.IsEmpty()).ToList();
        while (closed.RemoveAll(cell => !closed.Exists(before => before.connections?.Contains(cell.tag) == true)) > 0) { }
        return [.. closed.Select(cell => cell.tag)];
    }
}
