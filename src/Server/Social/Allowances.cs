using System.Collections.Concurrent;
using Server.Battles;

namespace Server.Social;

/// <summary>Limits how often each person may do something, whatever their game sends.</summary>
internal sealed class Allowances(Clock clock, int perSecond, int atOnce)
{
    /// <summary>When there are so many, all are forgotten. That only gives them a little more.</summary>
    private const int Many = 10_000;

    private readonly ConcurrentDictionary<long, Allowance> people = new();

    /// <returns>Whether they may do it now.</returns>
    public bool Take(long person, int cost = 1)
    {
        if (people.Count >= Many) people.Clear();
        var allowance = people.GetOrAdd(person, _ => new Allowance(clock.Now, perSecond, atOnce));
        lock (allowance) return allowance.Take(cost);
    }
}
