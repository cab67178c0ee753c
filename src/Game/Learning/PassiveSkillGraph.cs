namespace VL2.Learning;

/// <summary>A tree of skills.</summary>
public class PassiveSkillGraph(PassiveSkillNode[] nodes) : Graph<PassiveSkillNode>(nodes)
{
    public bool isComplete => Array.TrueForAll(nodes, node => node.isComplete);

    /// <summary>Returns how many skills the player can afford now, each taken alone.</summary>
    public int CountAffordable() => nodes.Count(node => node.isAffordable);

    /// <summary>
    /// Returns a skill that the player has unlocked but not completed, preferably an affordable one. If there is none, returns the first skill; null
    /// if the tree is empty.
    /// </summary>
    public PassiveSkillNode? FindNext()
        => Array.Find(nodes, node => node.isAffordable) ?? Array.Find(nodes, node => node is { isUnlocked: true, isComplete: false })
        ?? nodes.FirstOrDefault();

    /// <summary>Arranges the tree from bottom to top, with each skill above those that lead to it.</summary>
    public void PlaceByLinks()
    {
        var heights = nodes.ToDictionary(node => node, _ => 0);
        var waiting = nodes.ToDictionary(node => node, node => node.prev.Count);
        var open = new Queue<PassiveSkillNode>(nodes.Where(node => node.prev.Count == 0));
        while (open.TryDequeue(out var node))
            foreach (var next in node.next)
            {
                heights[next] = int.Max(heights[next], heights[node] + 1);
                if (--waiting[next] == 0) open.Enqueue(next);
            }
        var rows = nodes.GroupBy(node => heights[node]).OrderByDescending(row => row.Key).Select(row => row.ToArray()).ToArray();
        var width = rows.Max(row => row.Length);
        Place(new(width, rows.Length), node =>
        {
            var row = Array.FindIndex(rows, row => row.Contains(node));
            return new((width - rows[row].Length) / 2f + Array.IndexOf(rows[row], node), row);
        });
    }
}
