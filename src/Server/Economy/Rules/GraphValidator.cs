namespace Server.Economy;

/// <summary>
/// Each reward of a <see cref="RewardGraph"/> must cost points. If it requires no pass, players must be able to reach it without one.
/// </summary>
internal sealed class GraphValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            if (rules.graph is not { } graph) continue;
            Expect(rules.road == null, rules, "An event can have a \"road\" or a \"graph\", not both", nameof(Event.graph));
            var places = graph.GetPlaces();
            foreach (var place in places)
            {
                Expect(place.node.points > 0, place.node, "Each reward of a graph must cost points", nameof(RewardGraph.Node.points));
                Expect(place.node.reward.Count() == 1, place.node, "Each reward of a graph must be one thing");
                Expect(place.node.pass || !Array.Exists(place.before, number => places[number].node.pass), place.node,
                    "Players without a pass can't reach this reward, so it needs \"pass\", too");
            }
            Expect(rules.pass != null == places.Any(place => place.node.pass), rules,
                "\"pass\" of the event and of its rewards need each other", nameof(Event.pass));
        }
    }
}
