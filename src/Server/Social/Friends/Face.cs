using Server.People;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>What lists tell of somebody, and who their friends are. It follows from their document alone.</summary>
internal sealed class Face
{
    public required long id { get; init; }

    /// <summary>They wanted to be forgotten, or live on another machine.</summary>
    public bool hasLeft { get; init; }
    public string? name { get; init; }
    public int experience { get; init; }
    public int avatar { get; init; }
    public int border { get; init; }
    public string sharedData { get; init; } = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long premiumUntil { get; init; }
    public int rating { get; init; }

    /// <summary>The highest one of this season: it decides about their league.</summary>
    public int bestRating { get; init; }

    public required Dictionary<long, FriendConnection> friends { get; init; }

    /// <summary>Whom they don't want to hear.</summary>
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
