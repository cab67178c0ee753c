using System.Collections.Concurrent;

namespace Server;

/// <summary>Limits the number of messages or other actions per second. After a pause, several are allowed at once.</summary>
/// <param name="getTime">The time in milliseconds.</param>
internal sealed class RateLimit(Func<long> getTime, int perSecond, int atOnce)
{
    private float left = atOnce;
    private long last = getTime();

    /// <param name="rest">How much of the allowance has to be left afterwards.</param>
    /// <returns>Whether the action is allowed.</returns>
    public bool Take(int cost = 1, float rest = 0)
    {
        var now = getTime();
        left = float.Min(atOnce, left + long.Max(0, now - last) * perSecond / 1000f);
        last = now;
        if (left < cost + rest) return false;
        left -= cost;
        return true;
    }
}

/// <summary>Limits how often each player may do something, whatever their client sends.</summary>
/// <param name="getTime">The time in milliseconds.</param>
internal sealed class PlayerRateLimits(Func<long> getTime, int perSecond, int atOnce)
{
    /// <summary>When this many players are counted, all counts are cleared to save memory.</summary>
    private const int Capacity = 10_000;

    private readonly ConcurrentDictionary<long, RateLimit> people = new();

    /// <returns>Whether the player's action is allowed now.</returns>
    public bool Take(long person, int cost = 1)
    {
        if (people.Count >= Capacity) people.Clear();
        var rateLimit = people.GetOrAdd(person, _ => new RateLimit(getTime, perSecond, atOnce));
        lock (rateLimit) return rateLimit.Take(cost);
    }
}
