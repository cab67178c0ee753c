/*
 * Keeps the latest lines said in a match room in one queue, which all talks of that room share.
 * Add numbers and stores a line under the queue's lock, and ReadLast picks this talk's lines out
 * by name. Listeners are worked out anew from the room's people.
 */
using System.Runtime.CompilerServices;
using KX;
using Server.Battles.Custom;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Of those who are in a room for matches, or of one team there. What is said ends with the room.</summary>
internal sealed class RoomTalk(string name, CustomRoom room, int? team) : Conversation(name)
{
    private const int Kept = 50;

    /// <summary>
    /// Keys are held weakly, so a queue can go with its room.
    /// </summary>
    private static readonly ConditionalWeakTable<CustomRoom, CircularQueue<ChatMsg>> all = [];

    private readonly CircularQueue<ChatMsg> lines = all.GetValue(room, _ => new(Kept));

    /// <summary>
    /// Watchers have no team, so they hear only talks without one.
    /// </summary>
    public override IEnumerable<long> listeners
        => room.people.Select(mate => mate.person).Where(person => team == null || FindTeam(room, person) == team);

    /// <summary>Null for who only watches.</summary>
    public static int? FindTeam(CustomRoom room, long person) => (int?)room.seats.Find(person)?.info.team;

    public override bool Add(ChatMsg line)
    {
        lock (lines)
        {
            // A repeated line gets its first number and isn't stored again.
            if (lines.FirstOrDefault(earlier => earlier.senderId == line.senderId && earlier.mark == line.mark) is { } same)
            {
                line.number = same.number;
                return false;
            }
            // Follows the last number, not the count, which stops growing when the queue is full.
            line.number = lines.Count == 0 ? 1 : lines[^1].number + 1;
            lines.Push(line);
            return true;
        }
    }

    public override ChatMsg[] ReadLast(int most)
    {
        // Newest first.
        lock (lines) return [.. lines.Where(line => line.room == name).Reverse().Take(most)];
    }
}
