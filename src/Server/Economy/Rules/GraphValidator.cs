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
            Expect(rules.road == null, rules, "Points lead along a road or pay for rewards, not both", nameof(Event.graph));
            var places = graph.GetPlaces();
            foreach (var place in places)
            {
                Expect(place.node.points > 0, place.node, "People choose by what they pay, so nothing here is free", nameof(RewardGraph.Node.points));
                Expect(place.node.reward.Count() == 1, place.node, "There is room for one thing");
                Expect(place.node.pass || !Array.Exists(place.before, number => places[number].node.pass), place.node,
                    "Players without a pass never come here");
            }
            Expect(rules.pass != null == places.Any(place => place.node.pass), rules, "A pass opens some of the rewards", nameof(Event.pass));
        }
    }
}
