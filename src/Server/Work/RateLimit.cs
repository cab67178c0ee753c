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
internal sealed class PlayerRateLimits(Func<long> getTime, int perSecond, int atOnce) : RateLimits<long>(getTime, perSecond, atOnce);

/// <summary>Limits how often something may be done, separately for each player, address or other key.</summary>
/// <param name="getTime">The time in milliseconds.</param>
internal class RateLimits<T>(Func<long> getTime, int perSecond, int atOnce) where T : notnull
{
    /// <summary>When there are this many counts, all are cleared to save memory.</summary>
    private const int Capacity = 10_000;

    private readonly ConcurrentDictionary<T, RateLimit> all = new();

    /// <returns>Whether the action is allowed now.</returns>
    public bool Take(T who, int cost = 1)
    {
        if (all.Count >= Capacity) all.Clear();
        var rateLimit = all.GetOrAdd(who, _ => new RateLimit(getTime, perSecond, atOnce));
        lock (rateLimit) return rateLimit.Take(cost);
    }
}
