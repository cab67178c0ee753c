using System.Runtime.CompilerServices;
using KX;
using Server.Battles.Custom;
using Server.Store;
using VL2.Database.Map;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>A place where people talk, as one of them finds it.</summary>
/// <param name="name">See <see cref="ChatRoomName"/>.</param>
internal abstract class Conversation(string name)
{
    public readonly string name = name;

    /// <summary>Who hears what is said there.</summary>
    public abstract IEnumerable<long> listeners { get; }

    /// <summary>Why somebody can't say anything there now, if that is so: a reason of <see cref="ChatRefusal"/>.</summary>
    public virtual string? FindObstacle(long speaker) => null;

    /// <summary>Gives the line its number.</summary>
    /// <returns>False if it was said before.</returns>
    public abstract bool Add(ChatMsg line);

    /// <inheritdoc cref="IChatLines.ReadLast"/>
    public abstract ChatMsg[] ReadLast(int most, long before);
}

/// <summary>A conversation whose lines are there after a restart.</summary>
internal abstract class LastingConversation(string name, IChatLines lines) : Conversation(name)
{
    public override bool Add(ChatMsg line) => lines.Add(line);

    public override ChatMsg[] ReadLast(int most, long before) => lines.ReadLast(name, most, before);
}

/// <summary>
/// The talk between two people. They can only say something as long as they are friends, or one of them looks after the server, but still read what
/// they have said.
/// </summary>
internal sealed class PrivateTalk(long one, long other, GameServer server) : LastingConversation(ChatRoomName.OfPair(one, other), server.chat)
{
    public override IEnumerable<long> listeners => [one, other];

    public override string? FindObstacle(long speaker) => server.CanTalk(one, other) ? null : ChatRefusal.NotFriends;
}

/// <summary>
/// The talk of those who are in a room for matches, or of one team there. What is said ends with the room. Whoever comes into a team reads nothing of
/// what it has said before: they can have been among its opponents.
/// </summary>
/// <param name="person">Who speaks or reads.</param>
internal sealed class RoomTalk(string name, CustomRoom room, long person, int? team) : Conversation(name)
{
    private const int Kept = 50;

    private static readonly ConditionalWeakTable<CustomRoom, CircularQueue<Said>> all = [];

    private readonly CircularQueue<Said> lines = all.GetValue(room, _ => new(Kept));

    public override IEnumerable<long> listeners
        => room.people.Select(mate => mate.person).Where(person => team == null || FindTeam(room, person) == team);

    /// <summary>
    /// The team of somebody in a room. Null for somebody who only watches, and where everybody fights for themselves: places have their teams there,
    /// too.
    /// </summary>
    public static int? FindTeam(CustomRoom room, long person)
        => room.rules.mode == Mode.COOP ? (int?)room.seats.Find(person)?.info.team : null;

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

    public override ChatMsg[] ReadLast(int most, long before)
    {
        lock (lines)
        {
            var heard = lines.Where(said => said.line.room == name && said.line.number < before && said.team?.Contains(person) != false);
            return [.. heard.Select(said => said.line).Reverse().Take(most)];
        }
    }

    /// <param name="team">Who was in the team at that moment; null for what is said to the whole room.</param>
    private sealed record Said(ChatMsg line, long[]? team);
}
