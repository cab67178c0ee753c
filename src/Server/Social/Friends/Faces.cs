using System.Collections.Concurrent;
using Server.People;
using Server.Store;

namespace Server.Social;

/// <summary>
/// Remembers the <see cref="Face"/> of whoever was asked for lately or has changed: lists of friends are looked at again and again, and to read a
/// document takes longer than all else there.
/// </summary>
internal sealed class Faces(Everybody people)
{
    /// <summary>More than are online together.</summary>
    private const int Many = 20_000;

    private readonly ConcurrentDictionary<long, Face> known = new();

    /// <summary>Null for whom nobody knows.</summary>
    public Face? Find(long id)
    {
        if (known.TryGetValue(id, out var face)) return face;
        if (people.Read(id).GetNow() is not { } person) return null;
        MakeRoom();
        return known.GetOrAdd(id, Face.Of(person)); // what was noted meanwhile is newer
    }

    /// <summary>Whether others read somebody's name in gold. Computer players have negative numbers.</summary>
    public bool HasPremium(long id, long now) => id > 0 && Find(id)?.premiumUntil > now;

    /// <summary>Their document has been saved.</summary>
    public void Note(Person person)
    {
        MakeRoom();
        known[person.id] = Face.Of(person);
    }

    /// <summary>People are older again than they were.</summary>
    public void Forget() => known.Clear();

    private void MakeRoom()
    {
        if (known.Count >= Many) known.Clear();
    }
}
