using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>Finds and takes what waits on the roads of heroes.</summary>
internal static class HeroRoads
{
    /// <summary>The heroes whose roads the player knows: all of them, or nobody.</summary>
    public static IEnumerable<ProfileHero> heroes => SocialUtils.player.knowsRanks ? SocialUtils.player.heroes : [];

    /// <summary>Takes all that waits there, and opens it together.</summary>
    /// <param name="hero">The hero whose road it is; null for the roads of all.</param>
    public static void TakeAll(WindowComponent source, ProfileHero? hero = null, Action<bool>? onEnd = null)
        => new Claim<DropItemResponseListTO>(source)
        {
            request = answer => NetworkManager.TakeAllOfHeroes(hero?.heroId, answer),
            drops = data => data.drops,
        }.Start(onEnd);
}
