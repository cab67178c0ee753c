using KX.Engine;

namespace Server;

/// <summary>
/// Counts how often something has been done lately, separately for each player, address or other key. The longer ago it was, the less it counts.
/// </summary>
/// <param name="seconds">The count approaches this number if something is done once per second.</param>
internal sealed class RecentCounts<T>(TimeProvider clock, int seconds) where T : notnull
{
    /// <summary>When there are this many counts, all are cleared to save memory.</summary>
    private const int Capacity = 10_000;

    private readonly Dictionary<T, (float count, long time)> all = [];

    /// <returns>The count before this call.</returns>
    public float Add(T who)
    {
        if (all.Count >= Capacity) all.Clear();
        var (count, time) = all.GetValueOrDefault(who);
        var now = clock.GetUnixTime();
        var left = count * float.Exp(long.Min(0, time - now) / (1000f * seconds));
        all[who] = (left + 1, now);
        return left;
    }
}
