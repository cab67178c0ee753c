using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Rewards that open each other. People pay them with the points of the event, and so choose their way.</summary>
public sealed class RewardGraph
{
    /// <summary>
    /// One behind the other; <see cref="RewardWays"/> tells which lead to which. People's documents count the rewards, so more of them are added only
    /// at the end.
    /// </summary>
    public required Level[] levels;

    /// <summary>All places from the first level on, by their numbers.</summary>
    public IReadOnlyList<Place> GetPlaces()
    {
        Node[] nodes = [.. levels.SelectMany(level => level.nodes)];
        return [.. RewardWays.Find(levels.Select(level => level.nodes))
            .Select((found, number) => new Place(number, found.reward, [.. found.before.Select(node => Array.IndexOf(nodes, node))]))];
    }

    /// <param name="before">Those that have to be taken first.</param>
    public sealed record Place(int number, Node node, int[] before);

    public sealed class Level
    {
        public required Node[] nodes;
    }

    public sealed class Node
    {
        /// <summary>What it costs.</summary>
        public required int points;
        public required Reward reward;

        /// <summary>Only for those who have the pass.</summary>
        public bool pass;
    }
}
