using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>Takes the rewards on the heroes' roads.</summary>
internal static class HeroRoads
{
    /// <summary>All heroes, or none while the heroes' roads are still hidden from the player.</summary>
    public static IEnumerable<ProfileHero> heroes => SocialUtils.player.knowsRanks ? SocialUtils.player.heroes : [];

    /// <summary>Takes all available rewards and shows them together.</summary>
    /// <param name="hero">The hero whose rewards are taken; null for all heroes.</param>
    public static void TakeAll(WindowComponent source, ProfileHero? hero = null, Action<bool>? onEnd = null)
        => new Claim<DropItemResponseListTO>(source)
        {
            request = callback => NetworkManager.ClaimHeroRewards(hero?.heroId, callback),
            drops = data => data.drops,
        }.Start(onEnd);
}
