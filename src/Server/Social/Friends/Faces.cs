using System.Collections.Concurrent;
using Server.Machines;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Caches the <see cref="Face"/> of players who were needed lately or have changed. Lists of friends need them again and again, and reading the
/// documents takes longer than everything else in these lists.
/// </summary>
internal sealed class Faces
{
    /// <summary>The cache is cleared when it contains more players than this.</summary>
    private const int Many = 20_000;

    private readonly Everybody people;
    private readonly OtherServers otherServers;

    /// <summary>
    /// The faces, each with the version of the player's document. Changes can arrive in any order, and an older version never replaces a later one.
    /// When another server has saved a player, their face is null until it is needed.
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

    /// <summary>The face of a player; null if there is no such player.</summary>
    public Face? Find(long id)
    {
        var here = known; // if the cache is cleared meanwhile, the face that is read here only gets into the old cache
        if (here.TryGetValue(id, out var last) && last.face != null) return last.face;
        if (people.Read(id).GetBlocking() is not { } person) return null;
        var face = Face.Of(person);
        Remember(here, id, person.version, face);
        return face;
    }

    /// <summary>Reads the faces that aren't cached, so that the next caller needn't wait for that.</summary>
    public void Learn(params ReadOnlySpan<long> people)
    {
        foreach (var person in people) Find(person);
    }

    /// <summary>Whether others see the player's name in gold. Computer players have negative ids.</summary>
    public bool HasPremium(long id, long now) => id > 0 && Find(id)?.premiumUntil > now;

    /// <summary>Caches the face of a player whose document has been saved.</summary>
    private void Note(Person person)
    {
        Remember(known, person.id, person.version, Face.Of(person));
        otherServers.Tell(new SavedPerson(person.id, person.version));
    }

    /// <summary>
    /// Clears the cache: when it is full, when documents were replaced by older ones, and when messages from other servers were lost.
    /// </summary>
    private void Forget() => known = new();

    private void Remember(ConcurrentDictionary<long, (int version, Face? face)> here, long id, int version, Face? face)
    {
        here.AddOrUpdate(id, (version, face), (_, last) => last.version > version ? last : (version, face));
        if (here.Count > Many) Forget();
    }

    /// <param name="version">Older servers don't send it. Players whom they have saved are read each time.</param>
    private sealed record SavedPerson(long id, int version = int.MaxValue);
}

/// <summary>What lists show of a player, and who their friends are. It is derived from their document only.</summary>
internal sealed class Face
{
    public required long id { get; init; }

    /// <summary>Whether the player has deleted their account, or has moved to another machine.</summary>
    public bool hasLeft { get; init; }
    public string? name { get; init; }
    public int experience { get; init; }
    public int avatar { get; init; }
    public int border { get; init; }
    public string sharedData { get; init; } = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long premiumUntil { get; init; }
    public int rating { get; init; }

    /// <summary>The highest rating of this season, which decides about their league.</summary>
    public int bestRating { get; init; }

    public required Dictionary<long, FriendConnection> friends { get; init; }

    /// <summary>People whom they have muted.</summary>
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
