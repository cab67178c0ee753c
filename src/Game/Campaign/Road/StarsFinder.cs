using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>Rewards for stars that wait in the lands.</summary>
internal sealed class StarsFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from land in CampaignManager.GetCampaignMapInfoGroups()
           let season = new CampaignSeason(land)
           from source in FindAmong(season.GetReady(), missing, "Finder|Stars", season.TakeAll)
           select source;
}
