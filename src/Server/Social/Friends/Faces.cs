using System.Collections.Concurrent;
using Server.Machines;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Remembers the <see cref="Face"/> of whoever was asked for lately or has changed: lists of friends are looked at again and again, and to read a
/// document takes longer than all else there.
/// </summary>
internal sealed class Faces
{
    /// <summary>How many faces are remembered before all are forgotten. More people are never online together.</summary>
    private const int Many = 20_000;

    private readonly Everybody people;
    private readonly OtherServers otherServers;

    /// <summary>
    /// The version is that of the person: what is read, saved here and told by other servers can come in any order. Whoever was saved by one of
    /// these has no face until somebody asks for it.
    /// </summary>
    private volatile ConcurrentDictionary<long, (int version, Face? face)> known = new();

    public Faces(IStore store, Everybody people, OtherServers otherServers)
    {
        (this.people, this.otherServers) = (people, otherServers);
        people.Saved += Note;
        store.Mended += Forget;
        otherServers.Hear<SavedPerson>((_, saved) => Remember(known, saved.id, saved.version, face: null));
        otherServers.Missed += Forget;
    }

    /// <summary>Somebody's face; null if nobody knows them.</summary>
    public Face? Find(long id)
    {
        var here = known; // once all are forgotten, what was read before is noted where nobody looks any more
        if (here.TryGetValue(id, out var last) && last.face != null) return last.face;
        if (people.Read(id).GetBlocking() is not { } person) return null;
        var face = Face.Of(person);
        Remember(here, id, person.version, face);
        return face;
    }

    /// <summary>Reads those who aren't known, so that nobody waits for it who asks for them next.</summary>
    public void Learn(params ReadOnlySpan<long> people)
    {
        foreach (var person in people) Find(person);
    }

    /// <summary>Whether others read somebody's name in gold. Computer players have negative numbers.</summary>
    public bool HasPremium(long id, long now) => id > 0 && Find(id)?.premiumUntil > now;

    /// <summary>Notes the face of somebody whose document has been saved.</summary>
    private void Note(Person person)
    {
        Remember(known, person.id, person.version, Face.Of(person));
        otherServers.Tell(new SavedPerson(person.id, person.version));
    }

    /// <summary>Forgets all, since people are older again than they were, or what others have told is lost.</summary>
    private void Forget() => known = new();

    private void Remember(ConcurrentDictionary<long, (int version, Face? face)> here, long id, int version, Face? face)
    {
        here.AddOrUpdate(id, (version, face), (_, last) => last.version > version ? last : (version, face));
        if (here.Count > Many) Forget();
    }

    /// <param name="version">Older servers tell none. What they have saved is read each time.</param>
    private sealed record SavedPerson(long id, int version = int.MaxValue);
}

/// <summary>What lists tell of somebody, and who their friends are. It follows from their document alone.</summary>
internal sealed class Face
{
    public required long id { get; init; }

    /// <summary>Whether the person wanted to be forgotten, or lives on another machine.</summary>
    public bool hasLeft { get; init; }
    public string? name { get; init; }
    public int experience { get; init; }
    public int avatar { get; init; }
    public int border { get; init; }
    public string sharedData { get; init; } = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long premiumUntil { get; init; }
    public int rating { get; init; }

    /// <summary>The highest rating of this season: it decides about their league.</summary>
    public int bestRating { get; init; }

    public required Dictionary<long, FriendConnection> friends { get; init; }

    /// <summary>People whom they don't want to hear.</summary>
    public required HashSet<long> muted { get; init; }

    public bool isFriendOf(long other) => friends.GetValueOrDefault(other) == FriendConnection.Both;

    public static Face Of(Person person) => new()
    {
        id = person.id,
        hasLeft = person.keys.Count == 0 || person.movedAt != 0,
        name = person.name,
        experience = person.experience,
        avatar = person.avatar,
        border = person.border,
        sharedData = person.sharedData ?? "",
        premiumUntil = person.premium.until,
        rating = person.GetRating(),
        bestRating = person.GetBestRating(),
        muted = [.. person.muted],
        friends = person.friends.ToDictionary(friend => friend.id, friend => friend.connection),
    };
}
