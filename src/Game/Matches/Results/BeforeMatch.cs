using VL2.Profiles;

namespace VL2.Matches;

/// <summary>What only the game knows of the time before a match. All else comes with what it has brought.</summary>
/// <param name="matches">That the player had fought.</param>
/// <param name="nextHero">Whom they were waiting for.</param>
public sealed record BeforeMatch(int matches, NextHero? nextHero)
{
    /// <summary>As long as the profile doesn't count the match.</summary>
    public static BeforeMatch Read()
        => new(SocialUtils.player.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games), NextHero.Find());
}
