/*
 * Gives out and shows the rewards of events that have a graph. Take needs a current event with a
 * graph and leaves the taking to GraphVisit, while Show pairs the graph's nodes with the player's
 * progress.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.GraphTO;

namespace Server.Endpoints;

/// <summary>Events whose rewards open each other.</summary>
public static class GraphCalls
{
    public static TakeChallengeStepCargoResponseTO Take(Turn turn, TakeChallengeGraphCargoTO request)
        => turn.FindEvent(request.challengeId) is { rules.graph: not null } days
            ? new() { drops = [new GraphVisit(turn, days).Take(request.nodeId)] }
            : throw new Refusal(ErrorCode.NOT_FOUND, "There are no such rewards now");

    internal static GraphTO Show(Turn turn, RewardGraph graph, EventProgress progress)
    {
        // GetPlaces gives one flat row, and each node takes the next place from it. Its order must
        // therefore match levels and then nodes, or nodes would get the wrong number and reward.
        var places = new Queue<RewardGraph.Place>(graph.GetPlaces());
        return new() { levels = [.. graph.levels.Select(level => new LevelTO { nodes = [.. level.nodes.Select(_ => Show(turn, places.Dequeue(), progress))] })] };
    }

    private static NodeTO Show(Turn turn, RewardGraph.Place place, EventProgress progress) => new()
    {
        id = place.number,
        cargo = Cargoes.Of(turn.economy, place.node.reward)[0],
        pointsCost = place.node.points,
        pass = place.node.pass,
        taken = progress.nodes.Contains(place.number),
    };
}
