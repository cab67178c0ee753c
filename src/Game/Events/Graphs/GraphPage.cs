/*
 * Offers the reward graph as a page of the event's window, for events whose rules contain a graph.
 */
namespace VL2.Events.Graphs;

/// <summary>The page with the graph of an event's rewards.</summary>
internal sealed class GraphPage() : EventPage(0, "Event|Graph", "icon/treasure")
{
    public override bool holdsRewards => true;

    public override bool HasContent(CurrentEvent current) => current.rules.graph != null;

    public override EventComponent Open() => new EventGraphComponent();

    /// <summary>
    /// Each node is compared with the full balance: with 100 points, two unlocked rewards at 60
    /// count as 2, though only one can be paid.
    /// </summary>
    public override int CountReady(CurrentEvent current) => ChallengeGraph.Of(current).nodes.Count(node => node.isAffordable);
}
