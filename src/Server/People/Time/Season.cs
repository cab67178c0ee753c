namespace Server.People;

/// <summary>What counts until the season ends. Whatever wasn't taken by then is credited.</summary>
public sealed class Season : RoadProgress
{
    public int id;

    /// <summary>What was reached on the road stays so, even if the next matches are lost.</summary>
    public int bestRating;
    public HashSet<int> roadTaken = [];

    /// <summary>They have bought the pass of the next season already.</summary>
    public bool hasNextPass;

    /// <summary>So many levels of it come along.</summary>
    public int nextLevels;

    /// <summary>Those that were opened, and the steps of the chain of wins.</summary>
    public List<Quest> quests = [];
    public HashSet<int> winsTaken = [];
}
