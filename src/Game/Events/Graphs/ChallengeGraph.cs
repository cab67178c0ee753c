using VL2.Learning;

namespace VL2.Events.Graphs;

/// <summary>The rewards of an event that open each other, level behind level.</summary>
internal sealed class ChallengeGraph : Graph<ChallengeNode>
{
    private ChallengeGraph(ChallengeNode[][] levels) : base([.. levels.SelectMany(level => level)])
    {
        foreach (var (before, here) in levels.Zip(levels.Skip(1))) Link(before, here);
        var rows = levels.Select(level => level.Length).DefaultIfEmpty(1).Max();
        Place(new(int.Max(1, levels.Length), rows), node =>
        {
            var level = Array.FindIndex(levels, level => level.Contains(node));
            return new(level, (rows - levels[level].Length) / 2f + Array.IndexOf(levels[level], node));
        });
    }

    /// <summary>Without any rewards if the event has none like these.</summary>
    public static ChallengeGraph Of(CurrentEvent current)
        => new([.. (current.rules.graph?.levels ?? []).Select(level => (level.nodes ?? []).Select(node => new ChallengeNode(current, node)).ToArray())]);

    /// <summary>As many rewards as before go on side by side. Else each leads to all.</summary>
    private static void Link(ChallengeNode[] before, ChallengeNode[] here)
    {
        foreach (var (row, node) in before.Index())
            if (before.Length == here.Length) node.LinkTo(here[row]);
            else foreach (var next in here) node.LinkTo(next);
    }
}
