using System.Collections.Concurrent;
using Server.Machines;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Caches the <see cref="PlayerSummary"/> of players, because reading it from their documents takes long.</summary>
internal sealed class PlayerSummaries
{
    /// <summary>The cache is cleared when it contains more players than this.</summary>
    private const int Capacity = 20_000;

    private readonly PlayerRepository players;
    private readonly OtherServers otherServers;

    /// <summary>
    /// The cached summaries, each with the version of the document from which it was derived. A summary is null after another server has saved the
    /// player, until it is read again. An older version never replaces a later one.
    /// </summary>
    private volatile ConcurrentDictionary<long, (int version, PlayerSummary? summary)> known = new();

    public PlayerSummaries(IStore store, PlayerRepository players, OtherServers otherServers)
    {
        (this.players, this.otherServers) = (players, otherServers);
        players.Saved += Update;
        store.Repaired += Clear;
        otherServers.Subscribe<SavedPerson>((_, saved) => Remember(known, saved.id, saved.version, summary: null));
        otherServers.Missed += Clear;
    }

    /// <summary>The summary of a player; null if there is no such player.</summary>
    public PlayerSummary? Find(long id)
    {
        var cache = known; // if the cache is cleared meanwhile, the summary that is read here only gets into the old cache
        if (cache.TryGetValue(id, out var last) && last.summary != null) return last.summary;
        if (players.Read(id).GetBlocking() is not { } person) return null;
        var summary = PlayerSummary.Of(person);
        Remember(cache, id, person.version, summary);
        return summary;
    }

    /// <summary>Caches the summaries of these players in advance.</summary>
    public void Preload(params ReadOnlySpan<long> people)
    {
        foreach (var person in people) Find(person);
    }

    /// <summary>Whether others see the player's name in gold. Computer players have negative ids.</summary>
    public bool HasPremium(long id, long now) => id > 0 && Find(id)?.premiumUntil > now;

    /// <summary>Caches the summary of a player whose document has been saved, and tells the other servers about the new version.</summary>
    private void Update(Person person)
    {
        Remember(known, person.id, person.version, PlayerSummary.Of(person));
        otherServers.Send(new SavedPerson(person.id, person.version));
    }

    /// <summary>
    /// Clears the cache: when it is full, when a repair may have brought back older documents, and when messages from other servers were lost.
    /// </summary>
    private void Clear() => known = new();

    private void Remember(ConcurrentDictionary<long, (int version, PlayerSummary? summary)> cache, long id, int version, PlayerSummary? summary)
    {
        cache.AddOrUpdate(id, (version, summary), (_, last) => last.version > version ? last : (version, summary));
        if (cache.Count > Capacity) Clear();
    }

    /// <param name="version">
    /// The version of the document. Older servers don't send it, so the summaries of players whom they have saved aren't cached.
    /// </param>
    private sealed record SavedPerson(long id, int version = int.MaxValue);
}

/// <summary>What lists show of a player, and who their friends are. It is derived from their document only.</summary>
internal sealed class PlayerSummary
{
    public required long id { get; init; }

    /// <summary>Whether the player has deleted their account, or has moved to another server.</summary>
    public bool hasLeft { get; init; }
    public string? name { get; init; }
    public int experience { get; init; }
    public int avatar { get; init; }
    public int border { get; init; }
    public string sharedData { get; init; } = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long premiumUntil { get; init; }
    public int rating { get; init; }

    /// <summary>The highest rating of this season, which determines the player's league.</summary>
    public int bestRating { get; init; }

    public required Dictionary<long, FriendConnection> friends { get; init; }

    /// <summary>The players whom this player has muted.</summary>
    public required HashSet<long> muted { get; init; }

    public bool IsFriendOf(long other) => friends.GetValueOrDefault(other) == FriendConnection.Both;

    public static PlayerSummary Of(Person person) => new()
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
