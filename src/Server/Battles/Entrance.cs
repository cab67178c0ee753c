using System.Collections.Concurrent;
using System.Security.Cryptography;
using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// The way of one client into the match server. Until it has shown a ticket it only hears what time it is. All that it says comes one after
/// the other.
/// </summary>
internal sealed class Entrance(MatchServer server, IClient client)
{
    /// <summary>How often a client without a ticket may ask for the time.</summary>
    private readonly Allowance questions = new(() => server.now, perSecond: 1, atOnce: 100);
    private Session? session;

    public bool isOpen => session != null;

    /// <summary>Whether there is time for another word. The words on all lines of one person count together.</summary>
    public bool MaySpeak() => session?.MaySpeak() ?? questions.Take();

    /// <summary>Whether a message only concerns the time or a match that goes on. For all else people may have to be read first.</summary>
    public static bool IsQuick(Message message) => message.func is MessageName.Ping or MessageName.NotifyGame or MessageName.StateData
        or MessageName.SetProgress or MessageName.SetClock or MessageName.SkillReverted or MessageName.BattleResults;

    public void Receive(Message message)
    {
        if (session != null) session.Receive(client, message);
        else if (message.func == MessageName.Ping) server.Answer(client, message);
        else if (message.func == MessageName.Connect && (session = server.Enter(message.msg, client)) == null)
        {
            client.Send(new(MessageName.Disconnected));
            client.Close();
        }
    }

    public void OnLost() => session?.OnLost(client);
}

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
