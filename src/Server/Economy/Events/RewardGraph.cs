using VL2.Database.Values;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Rewards that open each other. People pay them with the points of the event, and so choose their way.</summary>
public sealed class RewardGraph
{
    /// <summary>
    /// The rewards, level behind level; <see cref="RewardWays"/> tells which lead to which. People's documents count them, so more are added only at
    /// the end.
    /// </summary>
    public required Level[] levels;

    /// <summary>All places from the first level on, by their numbers.</summary>
    public IReadOnlyList<Place> GetPlaces()
    {
        Node[] nodes = [.. levels.SelectMany(level => level.nodes)];
        return [.. RewardWays.Find(levels.Select(level => level.nodes))
            .Select((found, number) => new Place(number, found.reward, [.. found.before.Select(node => Array.IndexOf(nodes, node))]))];
    }

    /// <param name="before">The rewards that have to be taken first.</param>
    public sealed record Place(int number, Node node, int[] before);

    public sealed class Level
    {
        public required Node[] nodes;
    }

    public sealed class Node
    {
        /// <summary>What it costs, in points of the event.</summary>
        [Limits(0, 1_000_000)] public required int points;
        public required Reward reward;

        /// <summary>Whether only those can have it who have the pass.</summary>
        public bool pass;
    }
}
