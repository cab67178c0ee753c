using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Shop.Boons;

/// <summary>Loads that wait in the mine.</summary>
internal sealed class MineFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var waiting = SocialUtils.player.mine.loads.Where(load => load.status == Status.ReadyToCollect).SelectMany(load => load.rewards ?? []);
        return FindAmong(waiting, missing, "Finder|Mine", MineBoon.Take);
    }
}
