using VL2.Database.Values;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>A graph of rewards, in which taking one reward opens others. Players pay for them with points of the event.</summary>
public sealed class RewardGraph
{
    /// <summary>
    /// The rewards, level by level. <see cref="RewardPrerequisites"/> determines which of them open others. New rewards must be added at the end,
    /// since players' documents know them by their index.
    /// </summary>
    public required Level[] levels;

    /// <summary>All rewards in the order of their levels, each with its number and the numbers of those that have to be taken first.</summary>
    public IReadOnlyList<NumberedNode> GetPlaces()
    {
        Node[] nodes = [.. levels.SelectMany(level => level.nodes)];
        return [.. RewardPrerequisites.Find(levels.Select(level => level.nodes))
            .Select((found, number) => new NumberedNode(number, found.reward, [.. found.before.Select(node => Array.IndexOf(nodes, node))]))];
    }

    /// <param name="before">The numbers of the rewards that have to be taken first.</param>
    public sealed record NumberedNode(int number, Node node, int[] before);

    public sealed class Level
    {
        public required Node[] nodes;
    }

    public sealed class Node
    {
        /// <summary>What it costs, in points of the event.</summary>
        [Limits(0, 1_000_000)] public required int points;
        public required Reward reward;

        /// <summary>Whether it is only for players who have the event's pass.</summary>
        public bool pass;
    }
}
