using static VL2.ServerApi.BattleDropTO;

namespace Server.People;

/// <summary>A player's progress in an event, which is identified by its number and first day.</summary>
public sealed class EventProgress : RoadProgress
{
    public int number;
    public int firstDay;

    /// <summary>
    /// How many of the event's goods the player has bought, by the number of the goods. Goods whose limit starts again each week have another number
    /// each week.
    /// </summary>
    public Dictionary<int, int>? bought;

    /// <summary>The player's boosters for its battles, and how many there are of each.</summary>
    public Dictionary<int, int> boosters = [];

    /// <summary>Until when battles don't use up new boosters, in milliseconds since 1970.</summary>
    public Dictionary<int, long> freshBoosters = [];

    /// <summary>The boosters that the current battle has used up, until it is over.</summary>
    public int[] usedBoosters = [];

    /// <summary>The boosters of the last battle, if it was lost. Null after a victory.</summary>
    public LostBoosters? lostBoosters;

    /// <summary>Heroes who have won a match in it.</summary>
    public HashSet<int> winners = [];

    /// <summary>The steps through its rules that the player has won, and those whose rewards they have taken, by their numbers.</summary>
    public HashSet<int> rulesWon = [], rulesTaken = [];

    /// <summary>How many lives the player has lost on the way through these rules.</summary>
    public int livesLost;

    /// <summary>The quests of its wheel.</summary>
    public List<Quest> quests = [];

    /// <summary>The prizes of its small wheel that the player has left out, and those that they have won.</summary>
    public HashSet<int> leftOut = [], won = [];

    /// <summary>The player's places in its contests. Empty before their first battle.</summary>
    public List<ContestPlace> places = [];

    /// <summary>The heroes who have fought in its trials.</summary>
    public List<Trial> trials = [];

    /// <summary>The rewards that the player has taken from its graph, by their numbers.</summary>
    public HashSet<int> nodes = [];
}

/// <summary>The boosters that a player has brought into a lost battle. As long as some of them are burnt, one more can be given back.</summary>
public sealed class LostBoosters
{
    public long match;

    /// <summary>All boosters of the battle, in the order of their slots.</summary>
    public int[] cards = [];
    public int[] burnt = [];

    /// <param name="spared">The booster that is given back.</param>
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

/// <summary>The results of a hero in the trials of an event.</summary>
public sealed class Trial
{
    public int hero;

    /// <summary>The battles and victories since the hero's last restart.</summary>
    public int games;
    public int wins;

    /// <summary>How many victories have brought their points. After a restart, none of them does so a second time.</summary>
    public int taken;

    /// <summary>How often the hero has restarted.</summary>
    public int restarts;

    public bool hasLost => games > wins;
}
