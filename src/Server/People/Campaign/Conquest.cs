using VL2.Database;

namespace Server.People;

/// <summary>One campaign, as it stands for a person: what they have won there, and where they can go.</summary>
internal sealed class Conquest(Turn turn, CampaignMapInfo campaign)
{
    private readonly CampaignProgress progress = turn.person.campaign;

    public int number => campaign.groupId;

    /// <summary>The numbers of its maps.</summary>
    public IEnumerable<int> maps => campaign.maps.Select(map => map.mapInfo!.mapId);

    /// <summary>The numbers of the places where somebody makes trouble.</summary>
    public IEnumerable<int> skirmishes => campaign.skirmishes.Select(place => place.number);

    /// <summary>The stars that were won there.</summary>
    public int stars => campaign.maps.Sum(GetStars);

    /// <summary>The gate to this campaign, with a price and stars, if not everybody can go there.</summary>
    public Economy.Campaign.Gate? gate => Array.Find(turn.economy.campaign.gates, gate => gate.campaign == number);

    /// <summary>What lies beside the campaign's chests, if anything does.</summary>
    public Economy.Campaign.Treasure? treasure => Array.Find(turn.economy.campaign.treasures, treasure => treasure.campaign == number);

    public bool isOpen => gate == null || progress.bought.Contains(number)
        || GetAll(turn).TakeWhile(other => other.number != number).Sum(other => other.stars) >= gate.stars;

    /// <summary>All campaigns, in their order.</summary>
    public static IEnumerable<Conquest> GetAll(Turn turn) => GetAll(turn.server).Select(campaign => new Conquest(turn, campaign));

    /// <inheritdoc cref="GetAll(Turn)"/>
    public static IEnumerable<CampaignMapInfo> GetAll(GameServer server)
        => server.records.Get<CampaignMapInfo>(campaign => campaign.enabled).OrderBy(campaign => campaign.groupId);

    /// <summary>The campaign of a map, or of a place where somebody makes trouble; none if no campaign has it.</summary>
    public static Conquest? Find(Turn turn, int place)
        => GetAll(turn).FirstOrDefault(conquest => conquest.FindIndex(place) >= 0 || conquest.skirmishes.Contains(place));

    /// <summary>
    /// Whether all of it is won, against such opponents or stronger ones. Some maps don't have the strongest, and nobody has to find hidden places.
    /// </summary>
    public bool IsWon(int difficulty) => Array.TrueForAll(campaign.maps, map => map.isHidden || GetStars(map) >= int.Min(difficulty, map.mostStars));

    /// <summary>Whether the person can fight there, against such opponents.</summary>
    public bool CanFight(int mapId, int difficulty)
    {
        var index = FindIndex(mapId);
        return index >= 0 && difficulty > 0 && difficulty <= campaign.maps[index].mostStars
            && isOpen && campaign.zones.IsOpened(index, other => GetStars(campaign.maps[other]) > 0);
    }

    /// <summary>
    /// Whether the person can meet those who make trouble there after this number of victories. On another machine they may have won more meanwhile.
    /// </summary>
    public bool CanMeet(int skirmish, int victories)
    {
        if (!isOpen || !skirmishes.Contains(skirmish)) return false;
        if (victories < 0 || victories > progress.skirmishes.GetValueOrDefault(skirmish)) return false;
        var place = Array.Find(campaign.skirmishes, place => place.number == skirmish);
        return GetStars(campaign.maps[campaign.zones.FindOwner(place.position)]) > 0;
    }

    private int FindIndex(int mapId) => campaign.FindIndex(mapId);

    private int GetStars(CampaignMap map) => progress.stars.GetValueOrDefault(map.mapInfo?.mapId ?? 0);
}
