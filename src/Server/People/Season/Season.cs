namespace Server.People;

/// <summary>The player's progress in a season. Earned rewards that weren't taken by its end are credited.</summary>
public sealed class Season : RoadProgress
{
    public int id;

    /// <summary>The highest rating of the season. It opens the steps of the rating road, so they stay open when the rating falls.</summary>
    public int bestRating;
    public HashSet<int> roadTaken = [];

    /// <summary>Whether the pass of the next season was bought already.</summary>
    public bool hasNextPass;

    /// <summary>How many levels are included in the pass of the next season.</summary>
    public int nextLevels;

    /// <summary>The quests that have opened, and the steps of the chain of wins whose rewards were taken.</summary>
    public List<Quest> quests = [];
    public HashSet<int> winsTaken = [];
}
