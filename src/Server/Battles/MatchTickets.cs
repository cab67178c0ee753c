using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Server.Battles;

/// <summary>
/// The tickets by which players connect to the match server. They give access to nothing else. All clients of a player use the same ticket, until it
/// is revoked or the server shuts down.
/// </summary>
internal sealed class MatchTickets
{
    private readonly ConcurrentDictionary<string, long> people = new();
    private readonly ConcurrentDictionary<long, string> tickets = new(), addresses = new();

    /// <param name="address">The network address from which the player has requested the ticket.</param>
    public string Open(long person, string address)
    {
        addresses[person] = address;
        var ticket = tickets.GetOrAdd(person, _ => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)));
        people[ticket] = person;
        return ticket;
    }

    /// <summary>Revokes a player's ticket. The next one will be different.</summary>
    public void Revoke(long person)
    {
        if (tickets.TryRemove(person, out var ticket)) people.TryRemove(ticket, out _);
    }

    /// <summary>The network address from which a player has last requested a ticket.</summary>
    public string GetAddress(long person) => addresses.GetValueOrDefault(person, "");

    public long? Find(string ticket) => people.TryGetValue(ticket, out var person) ? person : null;
}
