using System.Collections.Concurrent;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// The talk in which everybody can join. Only those hear it who have it open, so that a thousand people don't talk to a thousand others who do
/// something else.
/// </summary>
internal sealed class CommonTalk(GameServer server) : LastingConversation(ChatRoomName.Common, server.chat)
{
    private readonly SharedTalk turns = new(server.clock);
    private readonly ConcurrentDictionary<long, bool> readers = new();

    /// <summary>Everybody at this server who has the talk open.</summary>
    public override IEnumerable<long> listeners
    {
        get
        {
            foreach (var (person, _) in readers)
                if (server.presence.IsHere(person)) yield return person;
                else readers.TryRemove(person, out _);
        }
    }

    public void Open(long person) => readers[person] = true;

    public void Close(long person) => readers.TryRemove(person, out _);

    public override string? FindObstacle(long speaker) => turns.Take(speaker, server.matches.GetAddress(speaker)) ? null : ChatRefusal.TooFast;
}

/// <summary>
/// Says whose turn it is where everybody talks to everybody, and nobody can read all that they would like to say. The more somebody has wanted to say
/// lately, and all who come from the same address together, the more they leave to others: a hundred accounts of one person silence nobody. As long
/// as nobody else talks they miss nothing.
/// </summary>
internal sealed class SharedTalk(TimeProvider clock)
{
    /// <summary>How many lines a second there are for all. Nobody reads faster.</summary>
    private const int Fastest = 4;

    /// <summary>For how many seconds it counts what somebody has said.</summary>
    private const int Lately = 10;

    /// <summary>How many of the lines that can come at once are left to those who have said less, and to those who come from elsewhere.</summary>
    private const float ForQuieter = 4, ForOthers = 5;

    private readonly Allowance lines = new(clock.GetDate, Fastest, atOnce: (int)(1 + ForQuieter + ForOthers));
    private readonly RecentCounts<long> people = new(clock, Lately);
    private readonly RecentCounts<string> addresses = new(clock, Lately);

    /// <summary>Whether somebody may say something now. Whoever is refused has wanted to say something, too.</summary>
    public bool Take(long person, string address)
    {
        lock (lines)
        {
            // 1 for somebody who says something each second, and for an address from which all lines could come
            var (own, common) = (people.Add(person) / Lately, addresses.Add(address) / (Fastest * Lately));
            return lines.Take(rest: ForQuieter * float.Min(1, own) + ForOthers * float.Min(1, common));
        }
    }
}
