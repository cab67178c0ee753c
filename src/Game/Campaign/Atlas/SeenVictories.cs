using VL2.Database;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>Which victories the player has already seen on the campaign's land. What is new there comes into view before their eyes.</summary>
public static class SeenVictories
{
    private const string Key = "Campaign.Seen.";

    public static AIComplexity Get(CampaignMapInfo campaign, int index) => (AIComplexity)SocialUtils.player.binDataRaw.Get(KeyOf(campaign, index));

    public static void Set(CampaignMapInfo campaign, int index, AIComplexity victory)
        => SocialUtils.player.binDataRaw.Set(KeyOf(campaign, index), (long)victory);

    private static string KeyOf(CampaignMapInfo campaign, int index) => Key + campaign.maps[index].mapInfo!.mapId;
}
