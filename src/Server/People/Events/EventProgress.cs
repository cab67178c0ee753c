using static VL2.ServerApi.BattleDropTO;

namespace Server.People;

/// <summary>A player's progress in one run of an event, which is identified by the event's number and the first day.</summary>
public sealed class EventProgress : RoadProgress
{
    public int number;
    public int firstDay;

    /// <summary>
    /// How often the player has bought each of the event's goods. The key is the index of the goods. Goods with a weekly limit have another key in
    /// each week.
    /// </summary>
    public Dictionary<int, int>? bought;

    /// <summary>How many boosters of each kind the player has, by the numbers of their cards.</summary>
    public Dictionary<int, int> boosters = [];

    /// <summary>The time from which battles use up a new booster, in milliseconds since 1970. The key is the number of the booster's card.</summary>
    public Dictionary<int, long> freshBoosters = [];

    /// <summary>The boosters that the current battle has used up, until it is over.</summary>
    public int[] usedBoosters = [];

    /// <summary>The boosters of the player's last battle in the event; null if the player won it, or if it used up no boosters.</summary>
    public LostBoosters? lostBoosters;

    /// <summary>The heroes whose first victory in the event has already brought its additional points.</summary>
    public HashSet<int> winners = [];

    /// <summary>The numbers of the steps in the event's rule group that the player has won, and of those whose rewards they have taken.</summary>
    public HashSet<int> rulesWon = [], rulesTaken = [];

    /// <summary>How many lives the player has lost in the event's rule group.</summary>
    public int livesLost;

    /// <summary>The player's quests for the event's wheel.</summary>
    public List<Quest> quests = [];

    /// <summary>The indices of the prizes on the event's small wheel that the player has left out, and of those that they have won.</summary>
    public HashSet<int> leftOut = [], won = [];

    /// <summary>The player's places in the event's contests.</summary>
    public List<ContestPlace> places = [];

    /// <summary>The results of the heroes who have fought in the event's trials.</summary>
    public List<TrialProgress> trials = [];

    /// <summary>The rewards that the player has taken from the event's graph, by their numbers.</summary>
    public HashSet<int> nodes = [];

    /// <summary>The victories that the event's chest contains so far.</summary>
    public int chestVictories;

    /// <summary>When the event's next chest begins to fill, in milliseconds since 1970; 0 for the first one.</summary>
    public long nextChest;
}

/// <summary>The boosters that a player took into a lost battle. The burnt ones are used up, but can be given back one by one.</summary>
public sealed class LostBoosters
{
    public long match;

    /// <summary>The numbers of all these boosters, in the order of their slots.</summary>
    public int[] cards = [];
    public int[] burnt = [];

    /// <param name="returned">The booster that is given back.</param>
    internal BoostersBurnTO Refund(int returned)
    {
        burnt = [.. burnt.Except([returned])];
        return new()
        {
            protectedSlot = Array.IndexOf(cards, returned),
            immuneSlots = FindSlots(card => card != returned && !burnt.Contains(card)),
            burntSlots = FindSlots(burnt.Contains),
        };
    }

    private int[] FindSlots(Predicate<int> isMeant) => [.. cards.Index().Where(card => isMeant(card.Item)).Select(card => card.Index)];
}

/// <summary>The results of a hero in the trials of an event.</summary>
public sealed class TrialProgress
{
    public int hero;

    /// <summary>The battles and victories since the hero's last restart.</summary>
    public int games;
    public int wins;

    /// <summary>How many victories have already brought points. After a restart, that many victories bring none.</summary>
    public int taken;

    /// <summary>How often the hero has restarted.</summary>
    public int restarts;

    public bool hasLost => games > wins;
}
