using VL2.Database;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>Stores which victories were already shown on the campaign's land. New ones are shown with an animation.</summary>
public static class SeenVictories
{
    private const string Key = "Campaign.Seen.";

    public static AIComplexity Get(CampaignMapInfo campaign, int index) => (AIComplexity)SocialUtils.player.binDataRaw.Get(KeyOf(campaign, index));

    public static void Set(CampaignMapInfo campaign, int index, AIComplexity victory)
        => SocialUtils.player.binDataRaw.Set(KeyOf(campaign, index), (long)victory);

    private static string KeyOf(CampaignMapInfo campaign, int index) => Key + campaign.maps[index].mapInfo!.mapId;
}
