using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Accounts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace VL2.Campaign;

/// <summary>Knows the campaigns and how far the player has come there, and leads into their battles.</summary>
public sealed class CampaignManager : BaseManager<CampaignManager>
{
    /// <summary>In their order.</summary>
    public static IEnumerable<CampaignMapInfo> GetCampaignMapInfoGroups()
        => DatabaseManager.GetFiltered<CampaignMapInfo>(group => group.enabled).OrderBy(group => group.groupId);

    /// <summary>The stars of a map are the highest difficulty at which it was won; Any: not yet.</summary>
    public static AIComplexity GetMaxCompletedComplexity(CampaignMapInfo group, int index)
        => SocialUtils.player.binData.campaign.GetMaxCompletedComplexity(group.maps[index].mapInfo!.mapId);

    public static bool IsOpened(CampaignMapInfo group, int index)
        => group.zones.IsOpened(index, other => GetMaxCompletedComplexity(group, other) != AIComplexity.Any);

    /// <summary>Begins the battle. The window from which it begins stays until it is seen.</summary>
    public static void StartMap(Pictures pictures, CampaignMapInfo group, int index, AIComplexity complexity)
    {
        var map = group.maps[index].mapInfo!;
        var parameters = new Matching.Parameters { emulator = true, withoutGameplayTimeout = true, mapId = map.mapId, aiComplexity = complexity };
        var match = MatchesManager.instance.Seat(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = PeopleHere.UserId });
        var setup = MatchMaker.Create(map, match, parameters) with { isCampaign = true };
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, setup));
    }
}
