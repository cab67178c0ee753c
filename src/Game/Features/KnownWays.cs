using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Features;

/// <summary>
/// Which ways of growing the player knows beside levels. Until heroes meet others in their leagues they have enough to do in the campaign, where
/// training doesn't count: points and rewards gather in silence. Whoever uses or needs one of these ways before sees it at once.
/// </summary>
internal static class KnownWays
{
    private static LocalProfile player => SocialUtils.player;

    public static bool hasTraining => hasLeagues || player.heroes.Exists(hero => hero.skills.isTrained);

    /// <summary>Whether the player knows ranks, and the roads on which heroes get them.</summary>
    public static bool hasRanks
        => hasLeagues || player.heroes.Exists(hero => hero.needsRank || hero.rank > 1 || hero.trophyRoad.ranks.Any(rank => rank.hasPass));

    private static bool hasLeagues => FeaturesManager.IsAvailable(FeatureId.HeroLeagues);
}
