using System.Runtime.CompilerServices;
using KX;
using Server.Battles.Rooms;
using Server.Store;
using VL2.Database.Map;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>A chat room: who receives its lines, and who can write there.</summary>
/// <param name="name">See <see cref="ChatRoomName"/>.</param>
internal abstract class Conversation(string name)
{
    public readonly string name = name;

    /// <summary>The players who receive its lines.</summary>
    public abstract IEnumerable<long> listeners { get; }

    /// <summary>Why a player can't write in this room now: a reason of <see cref="ChatRefusal"/>. Null if they can.</summary>
    public virtual string? FindObstacle(long sender) => null;

    /// <summary>Adds a line, and sets its number.</summary>
    /// <returns>False if it was added before.</returns>
    public abstract bool Add(ChatMsg line);

    /// <inheritdoc cref="IChatStore.ReadLast"/>
    public abstract ChatMsg[] ReadLast(int max, long before);
}

/// <summary>A chat room whose lines are saved.</summary>
internal abstract class SavedConversation(string name, IChatStore store) : Conversation(name)
{
    public override bool Add(ChatMsg line) => store.Add(line);

    public override ChatMsg[] ReadLast(int max, long before) => store.ReadLast(name, max, before);
}

/// <summary>
/// The private chat of two players. They can always read it, but only write while they are friends or one of them is an administrator.
/// </summary>
internal sealed class PrivateConversation(long one, long other, GameServer server) : SavedConversation(ChatRoomName.OfPair(one, other), server.chat)
{
    public override IEnumerable<long> listeners => [one, other];

    public override string? FindObstacle(long sender) => server.CanTalk(one, other) ? null : ChatRefusal.NotFriends;
}

/// <summary>
/// The chat of a room for matches, or of one team there. Its lines aren't saved. A line to a team can only be read by players who were in the team
/// when it was written.
/// </summary>
/// <param name="person">The player who writes or reads.</param>
internal sealed class RoomConversation(string name, CustomRoom room, long person, int? team) : Conversation(name)
{
    private const int MaxLines = 50;

    private static readonly ConditionalWeakTable<CustomRoom, CircularQueue<Said>> all = [];

    private readonly CircularQueue<Said> lines = all.GetValue(room, _ => new(MaxLines));

    public override IEnumerable<long> listeners
        => room.people.Select(member => member.person).Where(person => team == null || FindTeam(room, person) == team);

    /// <summary>The team of a player in a room. Null for a spectator, and in matches without teams.</summary>
    public static int? FindTeam(CustomRoom room, long person)
        => room.settings.mode == Mode.COOP ? (int?)room.seats.Find(person)?.info.team : null;

    public override bool Add(ChatMsg line)
    {
        lock (lines)
        {
            if (lines.FirstOrDefault(earlier => earlier.line.senderId == line.senderId && earlier.line.mark == line.mark) is { } same)
            {
                line.number = same.line.number;
                return false;
            }
            line.number = lines.Count == 0 ? 1 : lines[^1].line.number + 1;
            lines.Push(new(line, team == null ? null : [.. listeners]));
            return true;
        }
    }

    public override ChatMsg[] ReadLast(int max, long before)
    {
        lock (lines)
        {
            var visible = lines.Where(said => said.line.room == name && said.line.number < before && said.team?.Contains(person) != false);
            return [.. visible.Select(said => said.line).Reverse().Take(max)];
        }
    }

    /// <param name="team">The players who were in the team when the line was written; null for a line to the whole room.</param>
    private sealed record Said(ChatMsg line, long[]? team);
}
