using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Server.Battles;

/// <summary>
/// Tickets open the match server to people, and nothing else. Everybody has one for as long as the server runs or until others may have it, so that
/// all copies of the game that they have open can come back with it. Nobody writes it down.
/// </summary>
internal sealed class Tickets
{
    private readonly ConcurrentDictionary<string, long> people = new();
    private readonly ConcurrentDictionary<long, string> tickets = new(), addresses = new();

    /// <param name="address">The address from which they have asked for it.</param>
    public string Open(long person, string address)
    {
        addresses[person] = address;
        var ticket = tickets.GetOrAdd(person, _ => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)));
        people[ticket] = person;
        return ticket;
    }

    /// <summary>Ends somebody's ticket. The next one that is opened for them is another.</summary>
    public void Revoke(long person)
    {
        if (tickets.TryRemove(person, out var ticket)) people.TryRemove(ticket, out _);
    }

    /// <summary>The address from which somebody has asked for their ticket last.</summary>
    public string GetAddress(long person) => addresses.GetValueOrDefault(person, "");

    public long? Find(string ticket) => people.TryGetValue(ticket, out var person) ? person : null;
}
