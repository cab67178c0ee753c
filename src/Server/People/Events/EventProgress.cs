namespace Server.People;

/// <summary>What somebody has reached in an event. Its number and first day say which one it was.</summary>
public sealed class EventProgress : RoadProgress
{
    public int number;
    public int firstDay;

    /// <summary>How many they have bought of each of its goods.</summary>
    public Dictionary<int, int>? bought;

    /// <summary>Cards for its battles, and how many there are of each.</summary>
    public Dictionary<int, int> boosters = [];

    /// <summary>Until when no battle uses up those that were new, in milliseconds since 1970.</summary>
    public Dictionary<int, long> freshBoosters = [];

    /// <summary>Those that the last battle has used up, until it is over.</summary>
    public int[] usedBoosters = [];

    /// <summary>What the last lost battle has left of them. None after a victory.</summary>
    public LostBoosters? lostBoosters;

    /// <summary>Heroes who have won a match in it.</summary>
    public HashSet<int> winners = [];

    /// <summary>The places of the rules with which they have won, and of those whose rewards they have taken.</summary>
    public HashSet<int> rulesWon = [], rulesTaken = [];

    /// <summary>Lives that they have lost on the way through these rules.</summary>
    public int livesLost;

    /// <summary>What it asks for, if it has a wheel.</summary>
    public List<Quest> quests = [];

    /// <summary>Which prizes of its small wheel they can do without, and which they have won.</summary>
    public HashSet<int> leftOut = [], won = [];

    /// <summary>Their places among others there. None before their first points.</summary>
    public List<ContestPlace> places = [];

    /// <summary>Of heroes who have fought in it, if it has trials.</summary>
    public List<Trial> trials = [];

    /// <summary>What they have taken of rewards that open each other, by their numbers.</summary>
    public HashSet<int> nodes = [];
}
