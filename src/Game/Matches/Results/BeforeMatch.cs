using VL2.Accounts;
using VL2.Heroes;

namespace VL2.Matches;

/// <summary>Where the player stood before a match.</summary>
/// <param name="rating">Of all heroes together.</param>
/// <param name="nextHero">Whom they were waiting for.</param>
public sealed record BeforeMatch(int experience, int rating, NextHero? nextHero)
{
    /// <summary>As long as the profile doesn't count the match.</summary>
    public static BeforeMatch Read()
    {
        var profile = SocialUtils.player;
        return new(profile.experience, profile.eloRating, NextHero.Find());
    }
}
