using System.Collections.Concurrent;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// The public chat. Only players who have it open receive its lines, so that a thousand people who chat don't disturb a thousand others.
/// </summary>
internal sealed class PublicConversation(GameServer server) : SavedConversation(ChatRoomName.Common, server.chat)
{
    private readonly PublicConversationLimit limit = new(server.clock);
    private readonly ConcurrentDictionary<long, bool> readers = new();

    /// <summary>All players at this server who have the chat open.</summary>
    public override IEnumerable<long> listeners
    {
        get
        {
            foreach (var (person, _) in readers)
                if (server.presence.IsConnectedHere(person)) yield return person;
                else readers.TryRemove(person, out _);
        }
    }

    public void Open(long person) => readers[person] = true;

    public void Close(long person) => readers.TryRemove(person, out _);

    public override string? FindObstacle(long sender) => limit.Take(sender, server.matches.GetAddress(sender)) ? null : ChatRefusal.TooFast;
}

/// <summary>
/// Limits the public chat to as many lines as people can read. When more are written, players who write a lot are refused first, and so are players
/// whose network address sends a lot.
/// </summary>
internal sealed class PublicConversationLimit(TimeProvider clock)
{
    /// <summary>How many lines per second are accepted from all players together. Nobody reads faster.</summary>
    private const int MaxLinesPerSecond = 4;

    /// <summary>For about how many seconds a line counts against its player and their network address.</summary>
    private const int WindowSeconds = 10;

    /// <summary>How many lines of the limit are reserved for players who have written less, and for players from other addresses.</summary>
    private const float ForQuieter = 4, ForOthers = 5;

    private readonly RateLimit lines = new(clock.GetUnixTime, MaxLinesPerSecond, atOnce: (int)(1 + ForQuieter + ForOthers));
    private readonly RecentCounts<long> people = new(clock, WindowSeconds);
    private readonly RecentCounts<string> addresses = new(clock, WindowSeconds);

    /// <summary>Counts a line, and returns whether the player may write it now. Refused lines count, too.</summary>
    public bool Take(long person, string address)
    {
        lock (lines)
        {
            // "own" is 1 for a player who writes a line each second, "common" is 1 for an address that uses up the whole limit
            var (own, common) = (people.Add(person) / WindowSeconds, addresses.Add(address) / (MaxLinesPerSecond * WindowSeconds));
            return lines.Take(rest: ForQuieter * float.Min(1, own) + ForOthers * float.Min(1, common));
        }
    }
}
