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

/// <summary>Determines the first battle of new players, and which lessons they still need.</summary>
public sealed class FirstStartManager() : ProfileObserver<FirstStartManager>(CallbackEventType.BinDataChanged)
{
    /// <summary>The number of rated matches after which the player needs no more lessons.</summary>
    private const int MaxMatches = 10;

    private FirstStartInfo firstStartInfo = new();

    // The first battle.
    public static int GetGroupId() => instance.firstStartInfo.groupId;
    public static int GetFirstMapId() => instance.firstStartInfo.mapId;
    public static int GetHeroId() => instance.firstStartInfo.heroId;
    public static bool ShowCampaignMap() => instance.firstStartInfo.showCampaignMap;

    /// <summary>Whether the game opens with a film.</summary>
    public static bool CanPlayStartMovie() => instance.firstStartInfo.playIntroMovie;

    /// <summary>Returns the campaign of the first battle, and the index of its map; null if the map doesn't exist.</summary>
    public static (CampaignMapInfo campaign, int index)? FindFirstMap()
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.groupId == GetGroupId());
        return campaign?.FindIndex(GetFirstMapId()) is { } index and >= 0 ? (campaign, index) : null;
    }

    /// <summary>Returns the next map of the campaign, as its button shows it, while the player still needs lessons; null otherwise.</summary>
    public static NextMap? FindLesson()
        => Onboarding.isGradual && !IsWon(instance.firstStartInfo.tutorialCompletedMapId)
            && SocialUtils.player.stat.total.ratedMatches < MaxMatches && FindFirstMap() != null
            && NextMap.Find() is { isWon: false } next ? next : null;

    /// <summary>
    /// Whether the choice between types of matches is hidden. New players have enough to discover in the campaign, until the first other type opens.
    /// </summary>
    public static bool needsOnlyCampaign => Onboarding.isGradual && ChosenServer.address == null && FinishedMatches.instance.mapVictories.isEmpty
        && !Array.Exists([FeatureId.Domination, FeatureId.KingOfTheHill, FeatureId.FourPlayers], SocialUtils.player.Knows)
        && SocialUtils.player.stat.total.ratedMatches == 0;

    /// <summary>Whether the player still has to win the first battle.</summary>
    public static bool needsFirstBattle => FindLesson() != null && !IsWon(GetFirstMapId());

    public override IEnumerator Initialize(Action? callback)
    {
        firstStartInfo = DatabaseManager.GetFilteredFirst<FirstStartInfo>() ?? firstStartInfo;
        return base.Initialize(callback);
    }

    protected override void Refresh()
    {
        if (IsWon(GetFirstMapId())) Onboarding.Remember();
    }

    private static bool IsWon(int mapId) => SocialUtils.player.binData.campaign.GetMaxCompletedComplexity(mapId) != AIComplexity.Any;
}
