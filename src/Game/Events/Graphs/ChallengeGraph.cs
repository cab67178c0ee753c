using VL2.Learning;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Events.Graphs;

/// <summary>The rewards of an event as a graph. Before taking a reward, the player must have taken all rewards that lead to it.</summary>
internal sealed class ChallengeGraph : Graph<ChallengeNode>
{
    private ChallengeGraph(ChallengeNode[][] levels) : base([.. levels.SelectMany(level => level)])
    {
        foreach (var (node, before) in RewardPrerequisites.Find(levels))
            foreach (var other in before) other.LinkTo(node);
        var rows = levels.Select(level => level.Length).DefaultIfEmpty(1).Max();
        Place(new(int.Max(1, levels.Length), rows), node =>
        {
            var level = Array.FindIndex(levels, level => level.Contains(node));
            return new(level, (rows - levels[level].Length) / 2f + Array.IndexOf(levels[level], node));
        });
    }

    /// <summary>Creates the graph of an event's rewards. It has no nodes if the event has no graph.</summary>
    public static ChallengeGraph Of(CurrentEvent current)
        => new(Array.ConvertAll(current.rules.graph?.levels ?? [],
            level => Array.ConvertAll(level.nodes ?? [], node => new ChallengeNode(current, node))));

    /// <summary>Finds rewards that the player could buy one after the other with this number of points.</summary>
    public ChallengeNode[] FindAffordable(int points)
    {
        var paid = new List<ChallengeNode>();
        while (nodes.FirstOrDefault(IsNext) is { } next)
        {
            points -= next.points;
            paid.Add(next);
        }
        return [.. paid];

        bool IsNext(ChallengeNode node) => !Has(node) && !node.needsPass && node.points <= points && node.prev.TrueForAll(Has);

        bool Has(ChallengeNode node) => node.isReached || paid.Contains(node);
    }
}

/// <summary>A node of the graph: a reward that costs event points.</summary>
internal sealed class ChallengeNode(CurrentEvent current, GraphTO.NodeTO record) : GraphNode<ChallengeNode>
{
    public int id => record.id;
    public CargoTO cargo => record.cargo!;

    /// <summary>The price in points.</summary>
    public int points => record.pointsCost;
    public CostTO[] cost => [new() { eventPoints = new() { challengeId = current.number, count = points } }];

    /// <summary>Whether the player has taken the reward.</summary>
    public override bool isReached => record.taken;

    /// <summary>Whether this is a final reward in which several paths meet.</summary>
    public bool isMain => next.Count == 0 && prev.Count > 1;

    public bool needsPass => record.pass && !current.progress.hasPass;
    public bool isUnlocked => current.phase != ChallengePhase.Soon && !needsPass && prev.TrueForAll(node => node.isReached);
    public bool isAffordable => isUnlocked && !isReached && current.progress.points >= points;
}
