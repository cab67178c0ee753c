using System.Security.Cryptography;
using static VL2.ServerApi.ClientDataTO;

namespace Server.People;

/// <summary>
/// The chance of a battle follows from its number. So the numbers come from here: a game that drew them itself could look for one with which it wins.
/// It knows some beforehand, to play on while the server is away.
/// </summary>
public sealed class BattleNumbers
{
    /// <summary>Games draw lower ones by the clock, in milliseconds since 1970.</summary>
    private const long Lowest = 10_000_000_000_000;

    /// <summary>Those that the next battles can have, each once.</summary>
    public List<long> free = [];

    /// <summary>The last that was drawn. Later ones are higher.</summary>
    public long latest = Lowest;

    /// <summary>So many battles can still have numbers of the game's own: they may have begun where no server was, or before it gave any.</summary>
    public int own = CampaignTO.NumbersAhead;

    /// <summary>Whoever has fought with a number from here has no need of their own any more.</summary>
    /// <param name="last">The highest that has counted.</param>
    public bool Has(long number, long last) => free.Contains(number) || own > 0 && number > last && number < Lowest;

    public void UseUp(long number)
    {
        if (!free.Remove(number)) own--;
    }

    /// <returns>Whether there are new ones.</returns>
    public bool Refill()
    {
        if (free.Count >= CampaignTO.NumbersAhead) return false;
        while (free.Count < CampaignTO.NumbersAhead) free.Add(latest += RandomNumberGenerator.GetInt32(1, int.MaxValue));
        return true;
    }
}
