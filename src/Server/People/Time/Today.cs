using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>What counts only until the next day.</summary>
public sealed class Today
{
    /// <summary>Which day it is, by <see cref="Calendar"/>; 0 before the first one.</summary>
    public int number;

    /// <summary>Cards and heroes whose copies and souls are on sale.</summary>
    public int[] cards = [];
    public int[] heroes = [];

    /// <summary>How often each product of the shop was bought, and each free help used.</summary>
    public Dictionary<long, int> bought = [];
    public Dictionary<int, int> freeUses = [];
    public int questChanges;
    public RouletteTurns roulette = new();

    /// <summary>Products that come again for which the person didn't want to wait.</summary>
    public HashSet<long> hurried = [];

    /// <summary>How many offers the person has looked at for the first time.</summary>
    public int offersSeen;

    /// <summary>Opponents who have left so early, or played so little, that the person got a comfort instead of a victory.</summary>
    public List<long> leftBy = [];

    /// <summary>Who has let the person win, and whom the person has let win, as often as it counted.</summary>
    public List<long> givenBy = [], givenTo = [];

    /// <summary>How many matches the person has given up early.</summary>
    public int givenUpEarly;

    /// <summary>How many battles of campaigns the person has fought without a new star.</summary>
    public int repeats;

    /// <summary>Takes one of the free helps, as long as there are any.</summary>
    public void Use(FreeUses.Use use)
    {
        var count = freeUses.GetValueOrDefault(use.codes[0]);
        if (use.timesADay > 0 && count >= use.timesADay) throw new Refusal(ErrorCode.NOT_AVAILABLE, "That's all for today");
        freeUses[use.codes[0]] = count + 1;
    }
}
