using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Campaign;

/// <summary>Suggests rewards for campaign medals as a source of missing things.</summary>
internal sealed class CampaignResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from land in CampaignManager.GetCampaignMapInfoGroups()
           let season = new CampaignRewards(land)
           from source in FindAmong(season.GetReady(), missing, "Finder|Medals", season.TakeAll)
           select source;

    protected override IEnumerable<ResourceSource> Find(ProfileSkin skin)
        => from land in CampaignManager.GetCampaignMapInfoGroups()
           where new CampaignRewards(land).chests.Any(chest => chest.things.Any(skin.IsIn))
           select new ResourceSource(ResourceSource.Way.Battle, "icon/medal", "Look|InLand", "Finder|Look",
               _ => Show(land))
           {
               place = land.GetTitle(),
           };

    /// <summary>Opens the land from the main menu, since the player may be in another land.</summary>
    private static void Show(CampaignMapInfo land)
    {
        var home = HomeScreen.current!;
        home.Open(HomeScreen.Play);
        CampaignManager.ShowLand(home.pictures, land);
    }
}
