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

    public static bool CanPlayStartMovie() => instance.firstStartInfo.playIntroMovie;

    // The first battle.
    public static int GetGroupId() => instance.firstStartInfo.groupId;
    public static int GetFirstMapId() => instance.firstStartInfo.mapId;
    public static int GetHeroId() => instance.firstStartInfo.heroId;
    public static int GetHeroLevel() => instance.firstStartInfo.heroLevel;
    public static bool ShowCampaignMap() => instance.firstStartInfo.showCampaignMap;

    /// <summary>The campaign and the place in it; none if there is no such map.</summary>
    public static (CampaignMapInfo campaign, int index)? FindFirstMap()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.groupId == GetGroupId());
        return campaign?.FindIndex(GetFirstMapId()) is { } index and >= 0 ? (campaign, index) : null;
    }

    public static int[] GetFirstMaps() => instance.firstStartInfo.tutorialMapIds;
    public static int GetFirstCampaignMapId() => instance.firstStartInfo.firstCampaignMissionId;
    public static int GetMissionIdToAnimateMap() => instance.firstStartInfo.missionIdToAnimateMap;

    public override IEnumerator Initialize(Action? callback)
    {
        firstStartInfo = DatabaseManager.GetFilteredFirst<FirstStartInfo>() ?? firstStartInfo;
        return base.Initialize(callback);
    }
}
