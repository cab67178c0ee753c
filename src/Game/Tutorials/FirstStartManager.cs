using System.Collections;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Tutorials;

/// <summary>Knows what a new player meets first, and how far they have come with it.</summary>
public sealed class FirstStartManager() : FollowingManager<FirstStartManager>(CallbackEventType.BinDataChanged)
{
    /// <summary>The number of matches with others after which somebody has learnt to play there.</summary>
    private const int MostMatches = 10;

    private FirstStartInfo firstStartInfo = new();

    // The first battle.
    public static int GetGroupId() => instance.firstStartInfo.groupId;
    public static int GetFirstMapId() => instance.firstStartInfo.mapId;
    public static int GetHeroId() => instance.firstStartInfo.heroId;
    public static bool ShowCampaignMap() => instance.firstStartInfo.showCampaignMap;

    /// <summary>The campaign and the place of the first map; null if there is no such map.</summary>
    public static (CampaignMapInfo campaign, int index)? FindFirstMap()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.groupId == GetGroupId());
        return campaign?.FindIndex(GetFirstMapId()) is { } index and >= 0 ? (campaign, index) : null;
    }

    /// <summary>
    /// The map with which the player's first land goes on; null for a player who has won it, knows how to play by now, or has let friends in and
    /// wants to meet them.
    /// </summary>
    public static NextMap? FindLesson()
        => Guidance.isGradual && !IsWon(instance.firstStartInfo.tutorialCompletedMapId)
            && SocialUtils.player.stat.total.ratedMatches < MostMatches && FindFirstMap() is { } first ? NextMap.Find(first.campaign) : null;

    /// <summary>
    /// Whether the campaign is all that the player needs: until the first new kind of battles opens. Whoever has come to the server of a friend, has
    /// met others or has won in free play goes another way, and maybe never this one.
    /// </summary>
    public static bool needsOnlyCampaign => FindLesson() != null && ChosenServer.address == null && MatchesManager.instance.wonMaps.isEmpty
        && !SocialUtils.player.Knows(FeatureId.Domination) && SocialUtils.player.stat.total.ratedMatches == 0;

    /// <summary>Whether the player still has to learn what the first battle teaches.</summary>
    public static bool needsFirstBattle => FindLesson() != null && !IsWon(GetFirstMapId());

    public override IEnumerator Initialize(Action? callback)
    {
        firstStartInfo = DatabaseManager.GetFilteredFirst<FirstStartInfo>() ?? firstStartInfo;
        return base.Initialize(callback);
    }

    protected override void Refresh()
    {
        if (IsWon(GetFirstMapId())) Guidance.Remember();
    }

    private static bool IsWon(int mapId) => SocialUtils.player.binData.campaign.GetMaxCompletedComplexity(mapId) != AIComplexity.Any;
}
