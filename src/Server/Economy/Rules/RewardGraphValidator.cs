namespace Server.Economy;

/// <summary>
/// Each reward of a <see cref="RewardGraph"/> must cost points. If it requires no pass, players must be able to reach it without one.
/// </summary>
internal sealed class RewardGraphValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            if (rules.graph is not { } graph) continue;
            Expect(rules.road == null, rules, "An event can have a \"road\" or a \"graph\", not both", nameof(Event.graph));
            var places = graph.GetPlaces();
            foreach (var entry in places)
            {
                Expect(entry.node.points > 0, entry.node, "Each reward of a graph must cost points", nameof(RewardGraph.Node.points));
                Expect(entry.node.reward.Count() == 1, entry.node, "Each reward of a graph must be one thing");
                Expect(entry.node.pass || !Array.Exists(entry.before, number => places[number].node.pass), entry.node,
                    "Players without a pass can't reach this reward, so it needs \"pass\", too");
            }
            Expect(rules.pass != null == places.Any(entry => entry.node.pass), rules,
                "\"pass\" of the event and of its rewards need each other", nameof(Event.pass));
        }
    }
}
