namespace Server.Economy;

/// <summary>Rewards that open each other. People pay them with the points of the event, and so choose their way.</summary>
public sealed class RewardGraph
{
    /// <summary>
    /// One behind the other. Where two neighbours have as many rewards, each reward leads to the one beside it, and otherwise each to all. People's
    /// documents count the rewards, so more of them are added only at the end.
    /// </summary>
    public required Level[] levels;

    /// <summary>All places from the first level on, by their numbers.</summary>
    public IReadOnlyList<Place> GetPlaces()
    {
        var (places, before) = (new List<Place>(), Array.Empty<int>());
        foreach (var level in levels)
        {
            int[] here = [.. Enumerable.Range(places.Count, level.nodes.Length)];
            places.AddRange(level.nodes.Select((node, row) => new Place(here[row], node, before.Length == here.Length ? [before[row]] : before)));
            before = here;
        }
        return places;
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
