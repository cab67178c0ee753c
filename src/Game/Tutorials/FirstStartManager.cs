using System.Collections;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;

namespace VL2.Tutorials;

/// <summary>Knows what a new player meets first.</summary>
public sealed class FirstStartManager : BaseManager<FirstStartManager>
{
    private FirstStartInfo firstStartInfo = new();

    /// <summary>Whoever tests or measures something else goes straight to the menu, and isn't led there either.</summary>
    public static bool isWanted { get; set; } = true;

    // The first battle.
    public static int GetGroupId() => instance.firstStartInfo.groupId;
    public static int GetFirstMapId() => instance.firstStartInfo.mapId;
    public static int GetHeroId() => instance.firstStartInfo.heroId;
    public static bool ShowCampaignMap() => instance.firstStartInfo.showCampaignMap;

    /// <summary>The campaign and the place in it; none if there is no such map.</summary>
    public static (CampaignMapInfo campaign, int index)? FindFirstMap()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.groupId == GetGroupId());
        return campaign?.FindIndex(GetFirstMapId()) is { } index and >= 0 ? (campaign, index) : null;
    }

    public override IEnumerator Initialize(Action? callback)
    {
        firstStartInfo = DatabaseManager.GetFilteredFirst<FirstStartInfo>() ?? firstStartInfo;
        return base.Initialize(callback);
    }
}
