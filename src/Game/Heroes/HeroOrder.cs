using VL2.Accounts;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The one order in which players find their heroes everywhere.</summary>
public static class HeroOrder
{
    /// <summary>
    /// First those who have joined: whoever can grow now, then whoever has played most. Then those who are still to come, the next one first.
    /// </summary>
    public static ProfileHero[] GetAll()
    {
        var player = SocialUtils.player;
        return
        [
            .. player.heroes.OrderByDescending(hero => hero.CanPlay())
                .ThenByDescending(hero => hero.IsUpgradeAvailable(player))
                .ThenByDescending(hero => hero.gamesCount)
                .ThenBy(hero => hero.CanPlay() ? 0 : hero.item.unlockLevel)
                .ThenBy(hero => hero.heroId),
        ];
    }
}
