using System.Collections.Concurrent;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Everybody can talk there. Only those hear it who have it open, so that a thousand people don't talk to a thousand others who do something else.
/// </summary>
internal sealed class CommonTalk(GameServer server) : LastingConversation(ChatRoomName.Common, server.chat)
{
    private readonly SharedTalk turns = new(server.clock);
    private readonly ConcurrentDictionary<long, bool> readers = new();

    /// <summary>Those at this server.</summary>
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
