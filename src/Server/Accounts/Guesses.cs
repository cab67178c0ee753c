using Server.People;

namespace Server.Accounts;

/// <summary>
/// Limits how many wrong codes somebody may try on one day. New guests cost nothing, so those who come from one address share a larger number.
/// </summary>
/// <param name="ofPerson">So many are allowed to each.</param>
/// <param name="ofAddress">So many to all who come from there.</param>
internal sealed class Guesses(Clock clock, int ofPerson, int ofAddress)
{
    private readonly Dictionary<long, int> people = [];
    private readonly Dictionary<string, int> addresses = [];
    private int day;

    /// <param name="person">0 for whom this server doesn't know: then the address counts as one.</param>
    public int CountLeft(long person, string address)
    {
        lock (people)
        {
            if (day != (day = Calendar.GetDay(clock.Now())))
            {
                people.Clear();
                addresses.Clear();
            }
            var ofPlace = person == 0 ? ofPerson : ofAddress;
            return int.Max(0, int.Min(ofPerson - people.GetValueOrDefault(person), ofPlace - addresses.GetValueOrDefault(address)));
        }
    }

    /// <summary>Looks for what stands behind a code. Whoever has no guess left finds nothing, not even with the right one.</summary>
    /// <inheritdoc cref="CountLeft"/>
    public T? Find<T>(long person, string address, Func<T?> find) where T : class
    {
        lock (people) // many could ask at the same time
        {
            if (CountLeft(person, address) == 0) return null;
            if (find() is { } found) return found;
            if (person != 0) people[person] = people.GetValueOrDefault(person) + 1;
            addresses[address] = addresses.GetValueOrDefault(address) + 1;
            return null;
        }
    }
}
