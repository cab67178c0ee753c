using System.Runtime.CompilerServices;
using Server.Battles.Custom;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Of those who are in a room for matches, or of one team there. What is said ends with the room.</summary>
internal sealed class RoomTalk(string name, CustomRoom room, int? team) : Conversation(name)
{
    private const int Kept = 50;

    private static readonly ConditionalWeakTable<CustomRoom, List<ChatMsg>> all = [];

    private readonly List<ChatMsg> lines = all.GetOrCreateValue(room);

    public override IEnumerable<long> listeners
        => room.people.Select(mate => mate.person).Where(person => team == null || FindTeam(room, person) == team);

    /// <summary>Null for who only watches.</summary>
    public static int? FindTeam(CustomRoom room, long person) => (int?)room.seats.Find(person)?.info.team;

    public override bool Add(ChatMsg line)
    {
        lock (lines)
        {
            if (lines.Find(earlier => earlier.senderId == line.senderId && earlier.mark == line.mark) is { } same)
            {
                line.number = same.number;
                return false;
            }
            line.number = (lines.LastOrDefault()?.number ?? 0) + 1;
            lines.Add(line);
            if (lines.Count > Kept) lines.RemoveAt(0);
            return true;
        }
    }

    public override ChatMsg[] ReadLast(int most)
    {
        lock (lines) return [.. lines.Where(line => line.room == name).Reverse().Take(most)];
    }
}
