using VL2.Database;

namespace Server.People;

/// <summary>A campaign with the player's progress: what they have won there, and where they can go.</summary>
internal sealed class Conquest(CallContext context, CampaignMapInfo campaign)
{
    private readonly CampaignProgress progress = context.person.campaign;

    public int number => campaign.groupId;

    /// <summary>The ids of the campaign's maps.</summary>
    public IEnumerable<int> maps => campaign.maps.Select(map => map.mapInfo!.mapId);

    /// <summary>The numbers of the places with troublemakers.</summary>
    public IEnumerable<int> skirmishes => campaign.skirmishes.Select(place => place.number);

    /// <summary>How many medals the player has won in the campaign.</summary>
    public int medals => campaign.maps.Sum(GetMedals);

    /// <summary>The gate of this campaign; null if the campaign is open to everybody.</summary>
    public Economy.Campaign.Gate? gate => Array.Find(context.economy.campaign.gates, gate => gate.campaign == number);

    /// <summary>The additional rewards beside the campaign's chests; null if there are none.</summary>
    public Economy.Campaign.Treasure? treasure => Array.Find(context.economy.campaign.treasures, treasure => treasure.campaign == number);

    public bool isOpen => gate == null || progress.bought.Contains(number)
        || GetAll(context).TakeWhile(other => other.number != number).Sum(other => other.medals) >= gate.stars;

    /// <summary>All enabled campaigns, in the order of their numbers.</summary>
    public static IEnumerable<Conquest> GetAll(CallContext context) => GetAll(context.server).Select(campaign => new Conquest(context, campaign));

    /// <inheritdoc cref="GetAll(CallContext)"/>
    public static IEnumerable<CampaignMapInfo> GetAll(GameServer server)
        => server.records.Get<CampaignMapInfo>(campaign => campaign.enabled).OrderBy(campaign => campaign.groupId);

    /// <summary>The campaign with this map, or with this place with troublemakers; null if there is none.</summary>
    public static Conquest? Find(CallContext context, int place)
        => GetAll(context).FirstOrDefault(conquest => conquest.FindIndex(place) >= 0 || conquest.skirmishes.Contains(place));

    /// <summary>
    /// Whether all maps of the campaign are won at this difficulty or a higher one. For maps that don't offer this difficulty, their highest one
    /// counts. Hidden maps are left out.
    /// </summary>
    public bool IsWon(int difficulty) => Array.TrueForAll(campaign.maps, map => map.isHidden || GetMedals(map) >= int.Min(difficulty, map.maxMedals));

    /// <summary>Whether the player can fight on this map at this difficulty.</summary>
    public bool CanFight(int mapId, int difficulty)
    {
        var index = FindIndex(mapId);
        return index >= 0 && difficulty > 0 && difficulty <= campaign.maps[index].maxMedals
            && isOpen && campaign.territories.IsOpened(index, other => GetMedals(campaign.maps[other]) > 0);
    }

    /// <summary>
    /// Whether the player can meet the troublemakers at this place after this number of victories over them. A lower number than the stored one is
    /// allowed, since the player may have won on another machine meanwhile.
    /// </summary>
    public bool CanFightSkirmish(int skirmish, int victories)
    {
        if (!isOpen || !skirmishes.Contains(skirmish)) return false;
        if (victories < 0 || victories > progress.skirmishes.GetValueOrDefault(skirmish)) return false;
        var place = Array.Find(campaign.skirmishes, place => place.number == skirmish);
        return GetMedals(campaign.maps[campaign.territories.FindOwner(place.position)]) > 0;
    }

    private int FindIndex(int mapId) => campaign.FindIndex(mapId);

    private int GetMedals(CampaignMap map) => progress.stars.GetValueOrDefault(map.mapInfo?.mapId ?? 0);
}
