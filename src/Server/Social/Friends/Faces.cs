using System.Collections.Concurrent;
using Server.Machines;
using Server.People;
using Server.Store;

namespace Server.Social;

/// <summary>
/// Remembers the <see cref="Face"/> of whoever was asked for lately or has changed: lists of friends are looked at again and again, and to read a
/// document takes longer than all else there.
/// </summary>
internal sealed class Faces
{
    /// <summary>More than are online together.</summary>
    private const int Many = 20_000;

    private readonly Everybody people;
    private readonly OtherServers otherServers;
    private readonly ConcurrentDictionary<long, Face> known = new();

    /// <summary>So often somebody was saved by others.</summary>
    private long foreignChanges;

    public Faces(IStore store, Everybody people, OtherServers otherServers)
    {
        (this.people, this.otherServers) = (people, otherServers);
        people.Saved += Note;
        store.Mended += Forget;
        otherServers.Hear<SavedPerson>((_, person) =>
        {
            Interlocked.Increment(ref foreignChanges);
            known.TryRemove(person.id, out var _);
        });
        otherServers.Missed += Forget;
    }

    /// <summary>Null for whom nobody knows.</summary>
    public Face? Find(long id)
    {
        if (known.TryGetValue(id, out var face)) return face;
        var before = Interlocked.Read(ref foreignChanges);
        if (people.Read(id).GetBlocking() is not { } person) return null;
        if (Interlocked.Read(ref foreignChanges) != before) return Face.Of(person); // it can be older already
        MakeRoom();
        return known.GetOrAdd(id, Face.Of(person)); // what was noted meanwhile is newer
    }

    /// <summary>Reads those who aren't known, so that nobody waits for it who asks for them next.</summary>
    public void Learn(params ReadOnlySpan<long> people)
    {
        foreach (var person in people) Find(person);
    }

    /// <summary>Whether others read somebody's name in gold. Computer players have negative numbers.</summary>
    public bool HasPremium(long id, long now) => id > 0 && Find(id)?.premiumUntil > now;

    /// <summary>Their document has been saved.</summary>
    private void Note(Person person)
    {
        MakeRoom();
        known[person.id] = Face.Of(person);
        otherServers.Tell(new SavedPerson(person.id));
    }

    /// <summary>People are older again than they were.</summary>
    private void Forget() => known.Clear();

    private void MakeRoom()
    {
        if (known.Count >= Many) known.Clear();
    }

    private sealed record SavedPerson(long id);
}
