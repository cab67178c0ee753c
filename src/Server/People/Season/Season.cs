namespace Server.People;

/// <summary>What counts until the season ends. Whatever wasn't taken by then is credited.</summary>
public sealed class Season : RoadProgress
{
    public int id;

    /// <summary>The highest rating of the season. What it has reached on the road stays so, even if the next matches are lost.</summary>
    public int bestRating;
    public HashSet<int> roadTaken = [];

    /// <summary>The pass of the next season was bought already.</summary>
    public bool hasNextPass;

    /// <summary>How many levels come along with the pass of the next season.</summary>
    public int nextLevels;

    /// <summary>The quests that were opened, and the steps of the chain of wins that were taken.</summary>
    public List<Quest> quests = [];
    public HashSet<int> winsTaken = [];
}
