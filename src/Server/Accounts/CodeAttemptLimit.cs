using KX.Engine;
using Server.People;
using Server.Store;

namespace Server.Accounts;

/// <summary>
/// Limits how many wrong codes a player may try in a day. A second limit can count all players at one address together, since anybody could otherwise
/// get new attempts with new guest accounts.
/// </summary>
/// <param name="kind">The kind of codes, such as "gift".</param>
/// <param name="ofPerson">Attempts per player and day.</param>
/// <param name="ofAddress">Attempts per address and day; null if the address is limited in another way.</param>
internal sealed class CodeAttemptLimit(TimeProvider clock, IAttemptCounters attemptCounters, string kind, int ofPerson, int? ofAddress = null)
{
    /// <param name="person">0 for a player unknown to this server: then only the address counts.</param>
    public int CountLeft(long person, string address)
        => (int)GetLimits(person, address).Min(limit => limit.end - Math.Clamp(attemptCounters.Get(limit.name), limit.begin, limit.end));

    /// <summary>Looks up a code. Returns null if the code is wrong, or if no attempts are left.</summary>
    /// <inheritdoc cref="CountLeft"/>
    public T? Find<T>(long person, string address, Func<T?> find) where T : class
    {
        var taken = new List<string>();
        foreach (var (name, begin, end) in GetLimits(person, address)) // calls can run in parallel, so each attempt counts until it proves right
        {
            if (!attemptCounters.TryAdd(name, begin, 1, end))
            {
                GiveBack(taken);
                return null;
            }
            taken.Add(name);
        }
        var found = find();
        if (found != null) GiveBack(taken);
        return found;
    }

    private void GiveBack(List<string> names)
    {
        foreach (var name in names) attemptCounters.Subtract(name, 1);
    }

    private IEnumerable<(string name, long begin, long end)> GetLimits(long person, string address)
    {
        if (person != 0) yield return GetLimit($"{kind} of {person}", ofPerson);
        if ((person == 0 ? ofPerson : ofAddress) is { } max) yield return GetLimit($"{kind} at {address}", max);
    }

    /// <summary>
    /// Returns the name of a counter, and the range of its numbers for today's attempts. The range starts at the time when the day began, so that
    /// each day has its own range. If a server's clock was ahead, the counter can already be in the next day's range, and continues there.
    /// </summary>
    private (string name, long begin, long end) GetLimit(string name, int max)
    {
        var today = Calendar.GetBegin(Calendar.GetDay(clock.GetUnixTime()));
        name = attemptCounters.FindName(name, today + 48 * Calendar.Hour);
        var begin = Math.Max(today, Calendar.GetBegin(Calendar.GetDay(attemptCounters.Get(name))));
        return (name, begin, begin + max);
    }
}
