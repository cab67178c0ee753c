using VL2.Profiles;

namespace VL2.Matches;

/// <summary>Where the player stood before a match.</summary>
/// <param name="rating">Of all heroes together.</param>
/// <param name="nextHero">Whom they were waiting for.</param>
/// <param name="road">That of the hero who leads them.</param>
public sealed record BeforeMatch(int matches, int experience, int rating, NextHero? nextHero, HeroTrophyRoad? road)
{
    /// <summary>As long as the profile doesn't count the match.</summary>
    public static BeforeMatch Read()
    {
        var profile = SocialUtils.player;
        var matches = profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games);
        return new(matches, profile.experience, profile.eloRating, NextHero.Find(), profile.GetHeroItem(HeroesManager.instance.leader.clientId)?.trophyRoad);
    }
}
