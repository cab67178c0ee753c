using KX.Content;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Leaderboards;

/// <summary>A row of a ranking.</summary>
public abstract record LeaderboardRow;

/// <summary>A player in a ranking.</summary>
/// <param name="place">The player's place, starting with 1; 0 if they have none yet.</param>
/// <param name="points">The points that determine the place.</param>
public sealed record LeaderboardPlayer(int place, long userId, string name, PlayerLook look, int points) : LeaderboardRow
{
    public string name { get; } = BotFriends.Translate(userId, name);

    /// <summary>The skin that the player's highest-rated hero of the season wears now; null if the hero is unknown.</summary>
    public SkinHeroInfo? hero { get; init; }

    /// <summary>The league whose badge is shown; -1 for none.</summary>
    public int league { get; init; } = -1;

    /// <summary>
    /// The number of places gained since the player last opened the ranking; negative if some were lost. Only set for the player's own row.
    /// </summary>
    public int gained { get; init; }

    /// <summary>The progress in a race, from 0 to 1; null in other rankings.</summary>
    public float? way { get; init; }

    /// <summary>An additional icon after the name.</summary>
    public PictureId sign { get; init; }

    /// <summary>The rewards for this place.</summary>
    public CargoTO[] rewards { get; init; } = [];
}

/// <summary>A heading for the places below it.</summary>
public sealed record LeaderboardHeading(LocalizationKey title, params object[] parameters) : LeaderboardRow
{
    /// <summary>The league whose badge is shown; -1 for none.</summary>
    public int league { get; init; } = -1;

    /// <summary>The points that are needed for these places; 0 if they aren't shown.</summary>
    public int points { get; init; }

    public CargoTO[] rewards { get; init; } = [];
}
