using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>
/// Which ways of growing the player knows beside levels. Until the season opens they have enough to do in the campaign, where training doesn't
/// count: points and rewards gather in silence. Whoever uses or needs one of these ways before sees it at once.
/// </summary>
internal static class KnownWays
{
    private static LocalProfile player => SocialUtils.player;

    public static bool hasTraining => hasSeason || player.heroes.Exists(hero => hero.skills.isTrained);

    /// <summary>Whether the player knows ranks, and the roads on which heroes get them.</summary>
    public static bool hasRanks
        => hasSeason || player.heroes.Exists(hero => hero.needsRank || hero.rank > 1 || hero.trophyRoad.ranks.Any(rank => rank.hasPass));

    private static bool hasSeason => FeaturesManager.IsAvailable(FeatureId.Season);

    /// <summary>Whether a hero's rating says anything to the player.</summary>
    public static bool HasRating(ProfileHero hero) => hasSeason || hero.eloRating > 0 || hero.qualification is { count: > 0 };
}
