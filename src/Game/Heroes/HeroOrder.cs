using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The one order in which players find their heroes everywhere.</summary>
public static class HeroOrder
{
    /// <summary>
    /// First those who have joined: whoever can grow now, then whoever has played most. Then those who are still to come, the next one first.
    /// </summary>
    public static HeroInfo[] GetAll() =>
    [
        .. from hero in HeroesManager.GetItems()
           let own = SocialUtils.player.GetHeroItem(hero.clientId)
           let hasJoined = own?.CanPlay() == true
           orderby hasJoined descending, hasJoined && own.IsUpgradeAvailable(SocialUtils.player) descending, own?.gamesCount descending,
               hasJoined ? 0 : HeroesManager.GetItem(hero.clientId).unlockLevel, hero.clientId
           select hero,
    ];
}
