using KX.Engine;
using Server.People;
using Server.Store;

namespace Server.Accounts;

/// <summary>
/// Limits how many wrong codes somebody may try on one day. New guests cost nothing, so those who come from one address share a larger number.
/// </summary>
/// <param name="kind">Names the kind of codes.</param>
/// <param name="ofPerson">How many guesses each person has.</param>
/// <param name="ofAddress">How many all together have who come from one address; null if these are limited in another way.</param>
internal sealed class Guesses(TimeProvider clock, ITallies tallies, string kind, int ofPerson, int? ofAddress = null)
{
    /// <param name="person">0 for somebody whom this server doesn't know: then the address counts as one.</param>
    public int CountLeft(long person, string address)
        => (int)GetLimits(person, address).Min(limit => limit.end - Math.Clamp(tallies.Get(limit.name), limit.begin, limit.end));

    /// <summary>Looks for what stands behind a code. Whoever has no guess left finds nothing, not even with the right one.</summary>
    /// <inheritdoc cref="CountLeft"/>
    public T? Find<T>(long person, string address, Func<T?> find) where T : class
    {
        var taken = new List<string>();
        foreach (var (name, begin, end) in GetLimits(person, address)) // many could ask at the same time, so each guess counts until it was right
        {
            if (!tallies.TryAdd(name, begin, 1, end))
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
        foreach (var name in names) tallies.TakeBack(name, 1);
    }

    private IEnumerable<(string name, long begin, long end)> GetLimits(long person, string address)
    {
        if (person != 0) yield return GetLimit($"{kind} of {person}", ofPerson);
        if ((person == 0 ? ofPerson : ofAddress) is { } most) yield return GetLimit($"{kind} at {address}", most);
    }

    /// <summary>
    /// Guesses count from the moment in which the day has begun. Another server may already count the next day, or this one did while its clock was
    /// ahead: then they go on there, or nobody would have any left until that day comes.
    /// </summary>
    private (string name, long begin, long end) GetLimit(string name, int most)
    {
        var today = Calendar.GetBegin(Calendar.GetDay(clock.GetDate()));
        name = tallies.FindName(name, today + 48 * Calendar.Hour);
        var begin = Math.Max(today, Calendar.GetBegin(Calendar.GetDay(tallies.Get(name))));
        return (name, begin, begin + most);
    }
}
