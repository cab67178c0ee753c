using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Data about a player that begins anew each day.</summary>
public sealed class DailyData
{
    /// <summary>The number of this day by <see cref="Calendar"/>; 0 for a new player.</summary>
    public int number;

    /// <summary>Cards and heroes whose copies and souls are on sale.</summary>
    public int[] cards = [];
    public int[] heroes = [];

    /// <summary>How many of each product the player has bought, and how often they have used each free aid.</summary>
    public Dictionary<long, int> bought = [];
    public Dictionary<int, int> freeUses = [];
    public int questChanges;
    public DailyRoulette roulette = new();

    /// <summary>The ids of free products for which the player has paid to skip the wait until they return.</summary>
    public HashSet<long> hurried = [];

    /// <summary>How many offers the player has looked at for the first time.</summary>
    public int offersSeen;

    /// <summary>Opponents who gave up or hardly played, so that the player's victory only brought the reward of a defeat.</summary>
    public List<long> leftBy = [];

    /// <summary>
    /// The opponents who have let the player win, and those whom the player has let win. The same opponent can be listed several times.
    /// </summary>
    public List<long> givenBy = [], givenTo = [];

    /// <summary>The number of matches given up early, as <see cref="RewardEligibility"/> counts them.</summary>
    public int givenUpEarly;

    /// <summary>The number of campaign battles without a new medal, as <see cref="RewardEligibility"/> counts them.</summary>
    public int repeats;

    /// <summary>How often an aid is still free today.</summary>
    public int CountLeft(FreeUses.Use use) => use.timesADay > 0 ? use.timesADay - freeUses.GetValueOrDefault(use.codes[0]) : int.MaxValue;

    /// <summary>Counts a free use of an aid. Throws if none is left today.</summary>
    public void Use(FreeUses.Use use)
    {
        if (CountLeft(use) <= 0) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This can't be used again today");
        freeUses[use.codes[0]] = freeUses.GetValueOrDefault(use.codes[0]) + 1;
    }
}
