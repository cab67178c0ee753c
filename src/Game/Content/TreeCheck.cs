/*
 * Checks the grid of each HeroPassiveGraph and ties every mistake to the data node where it is
 * written. Run makes one TreeCheck per tree, whose Check gathers faults in that instance's own
 * list, and then adds the skills that stand in no tree at all. Check first looks at each cell by
 * itself, then asks FindClosed which skills stay out of reach.
 */
using KX.Content.Data;
using VL2.Database;
using Cell = VL2.Database.HeroPassiveGraph.Grid.Item;

namespace VL2.Content;

/// <summary>Looks for skills that no hero could ever learn: a skill opens only when all that lead to it have been learned.</summary>
internal sealed class TreeCheck
{
    private readonly List<DataFault> faults = [];
    private readonly HeroPassiveGraph.Grid grid;
    private readonly DataNode node;
    /// <summary>
    /// Runs parallel to grid.items: the index of a cell also finds the node to report for it.
    /// </summary>
    private readonly List<DataNode> places;

    private TreeCheck(HeroPassiveGraph tree, DataNode node)
    {
        grid = tree.grid;
        this.node = node["grid"] ?? node;
        places = this.node["items"]?.items ?? [];
    }

    public static IEnumerable<DataFault> Run(RecordLoader loader)
    {
        var trees = loader.Origins.Keys.OfType<HeroPassiveGraph>().ToList();
        var skills = loader.Origins.Keys.OfType<HeroPassiveInfo>().ToList();
        var faults = trees.SelectMany(tree => new TreeCheck(tree, loader.Origins[tree]).Check([.. skills.Select(skill => skill.clientId)]));
        // One set for all trees, so a place in any one of them is enough.
        var planted = trees.SelectMany(tree => tree.grid.items).Select(cell => cell.tag).ToHashSet();
        return [.. faults, .. skills.Where(skill => !planted.Contains(skill.clientId))
            .Select(skill => new DataFault(loader.Origins[skill], "This skill has no place in the tree of any hero"))];
    }

    private List<DataFault> Check(HashSet<int> skills)
    {
        // A wrong size is only reported; the cells are still checked.
        if (grid.items.Length != grid.width * grid.height)
            Report(node, $"{grid.width} x {grid.height} cells are {grid.width * grid.height}, and here are {grid.items.Length}");
        var tags = new HashSet<int>();
        foreach (var (place, cell) in grid.items.Index())
        {
            if (cell.IsEmpty()) continue;
            if (!skills.Contains(cell.tag)) Report(places[place], $"There is no HeroPassiveInfo with the clientId {cell.tag}");
            if (!tags.Add(cell.tag)) Report(places[place], $"The skill {cell.tag} stands in this tree already");
            foreach (var next in cell.connections ?? [])
                if (!Array.Exists(grid.items, other => other.tag == next))
                    Report(places[place], $"The skill {next}, to which this one leads, has no place in this tree");
        }
        foreach (var cell in FindClosed())
            Report(places[Array.IndexOf(grid.items, cell)], $"Nobody can learn the skill {cell.tag}: the way to it leads in a circle");
        return faults;
    }

    /// <summary>Learns all that can be learned, step by step, and sees what is left.</summary>
    private List<Cell> FindClosed()
    {
        var closed = grid.items.Where(cell => !cell.IsEmpty()).ToList();
        // Each pass removes the cells to which no remaining cell leads, as if they were learned,
        // until a pass removes none. With A to B, B to C and C to B, the first pass removes A; B
        // and C hold each other and stay. Skills behind a circle stay too.
        while (closed.RemoveAll(cell => !closed.Exists(before => before.connections?.Contains(cell.tag) == true)) > 0) { }
        return closed;
    }

    private void Report(DataNode at, string message) => faults.Add(new(at, message));
}
