using static VL2.ServerApi.BattleDropTO;

namespace Server.People;

/// <summary>What somebody has reached in an event. Its number and first day say which one it was.</summary>
public sealed class EventProgress : RoadProgress
{
    public int number;
    public int firstDay;

    /// <summary>How many they have bought of each of its goods, by numbers which tell apart also the weeks in which some come again.</summary>
    public Dictionary<int, int>? bought;

    /// <summary>Cards for its battles, and how many there are of each.</summary>
    public Dictionary<int, int> boosters = [];

    /// <summary>Until when no battle uses up the boosters that were new, in milliseconds since 1970.</summary>
    public Dictionary<int, long> freshBoosters = [];

    /// <summary>The boosters that the last battle has used up, until it is over.</summary>
    public int[] usedBoosters = [];

    /// <summary>What the last lost battle has left of its boosters. None after a victory.</summary>
    public LostBoosters? lostBoosters;

    /// <summary>Heroes who have won a match in it.</summary>
    public HashSet<int> winners = [];

    /// <summary>The steps on the way through its rules that they have won, and those whose rewards they have taken, by their numbers.</summary>
    public HashSet<int> rulesWon = [], rulesTaken = [];

    /// <summary>Lives that they have lost on the way through these rules.</summary>
    public int livesLost;

    /// <summary>What it asks for, if it has a wheel.</summary>
    public List<Quest> quests = [];

    /// <summary>Which prizes of its small wheel they can do without, and which they have won.</summary>
    public HashSet<int> leftOut = [], won = [];

    /// <summary>Where they stand among others there. None before their first battle.</summary>
    public List<ContestPlace> places = [];

    /// <summary>How heroes stand who have fought in it, if it has trials.</summary>
    public List<Trial> trials = [];

    /// <summary>What they have taken of rewards that open each other, by their numbers.</summary>
    public HashSet<int> nodes = [];
}

/// <summary>The boosters that came along into a lost battle. As long as some of them are burnt, one of these can still come back.</summary>
public sealed class LostBoosters
{
    public long match;

    /// <summary>All that came along, in the order of their slots.</summary>
    public int[] cards = [];
    public int[] burnt = [];

    /// <param name="spared">The card that comes back.</param>
    internal BoostersBurnTO Spare(int spared)
    {
        burnt = [.. burnt.Except([spared])];
        return new()
        {
            protectedSlot = Array.IndexOf(cards, spared),
            immuneSlots = FindSlots(card => card != spared && !burnt.Contains(card)),
            burntSlots = FindSlots(burnt.Contains),
        };
    }

    private int[] FindSlots(Predicate<int> isMeant) => [.. cards.Index().Where(card => isMeant(card.Item)).Select(card => card.Index)];
}

/// <summary>How a hero stands in the trials of an event.</summary>
public sealed class Trial
{
    public int hero;

    /// <summary>The battles and victories since the hero has begun anew.</summary>
    public int games;
    public int wins;

    /// <summary>How many victories have brought their points. Players who begin anew get none of them twice.</summary>
    public int taken;

    /// <summary>How often the hero has begun anew.</summary>
    public int restarts;

    public bool hasLost => games > wins;
}
