using System.Collections.Concurrent;
using Server.Battles;
using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Everybody can talk there. Only those hear it who have it open, so that a thousand people don't talk to a thousand others who do something else.</summary>
internal sealed class CommonTalk(ChatLines lines, Presence presence, Clock clock) : LastingConversation(ChatRoomName.Common, lines)
{
    /// <summary>Nobody reads faster.</summary>
    private readonly Allowance allowance = new(clock.Now, perSecond: 4, atOnce: 10);

    private readonly ConcurrentDictionary<long, bool> readers = new();

    public override IEnumerable<long> listeners
    {
        get
        {
            foreach (var (person, _) in readers)
                if (presence.Get(person) != OnlineState.Offline) yield return person;
                else readers.TryRemove(person, out _);
        }
    }

    public void Open(long person) => readers[person] = true;

    public void Close(long person) => readers.TryRemove(person, out _);

    public override string? FindObstacle()
    {
        lock (allowance) return allowance.Take() ? null : ChatRefusal.TooFast;
    }
}
