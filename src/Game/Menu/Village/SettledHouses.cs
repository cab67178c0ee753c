using VL2.Campaign;
using VL2.Database;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Menu;

/// <summary>
/// Stores for each house that was added to the player's village after which victory its people came. Houses without an entry weren't shown yet.
/// </summary>
/// <remarks>A house is identified by the level at which it appears.</remarks>
internal static class SettledHouses
{
    private const string Key = "Village.House.";

    /// <summary>Stored for people who came without any victory in a campaign.</summary>
    private const int FromAfar = -1;

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    public static bool hasAny => memory.Find(Key).Any();

    public static bool Has(int house) => memory.Get(Key + house) != 0;

    /// <summary>The map after whose victory the people of a house came; null if there is none.</summary>
    public static MapHeader? FindOrigin(int house) => FindWonMaps().FirstOrDefault(map => map.mapId == memory.Get(Key + house));

    /// <summary>Lets people move into a house. They come from the last won map from which nobody has come yet.</summary>
    /// <param name="others">How many more houses wait for people from the maps after that.</param>
    public static void MoveIn(int house, int others)
    {
        MapHeader[] won = [.. FindWonMaps()];
        var known = memory.Find(Key).Select(entry => entry.value).ToHashSet();
        var free = Array.FindAll(won, map => !known.Contains(map.mapId));
        var origin = free.Length > 0 ? free[^int.Min(free.Length, others + 1)] : won.LastOrDefault();
        memory.Set(Key + house, origin?.mapId ?? FromAfar);
    }

    /// <summary>All maps of campaigns that the player has won, in the order in which the campaigns lead through them.</summary>
    private static IEnumerable<MapHeader> FindWonMaps()
        => from campaign in CampaignManager.GetCampaignMapInfoGroups()
           from index in Enumerable.Range(0, campaign.maps.Length)
           where CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any
           select campaign.maps[index].mapInfo;
}
