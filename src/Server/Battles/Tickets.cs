using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Server.Battles;

/// <summary>
/// What opens the match server to people, and nothing else. It stays good for coming back, until they get another. Nobody writes it down.
/// </summary>
internal sealed class Tickets
{
    private readonly ConcurrentDictionary<string, long> people = new();
    private readonly ConcurrentDictionary<long, string> tickets = new();

    public string Open(long person)
    {
        var ticket = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        people[ticket] = person;
        tickets.AddOrUpdate(person, ticket, (_, earlier) =>
        {
            people.TryRemove(earlier, out var _);
            return ticket;
        });
        return ticket;
    }

    public long? Find(string ticket) => people.TryGetValue(ticket, out var person) ? person : null;
}
