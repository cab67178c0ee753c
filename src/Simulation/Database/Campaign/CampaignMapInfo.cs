using KX;
using KX.Content;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>A campaign: a land that is won map by map.</summary>
public sealed class CampaignMapInfo : DatabaseItemInfo<CampaignMapInfo>
{
    /// <summary>The number by which servers and profiles know the campaign.</summary>
    public int groupId;
    public bool enabled = true;

    /// <summary>Whether the campaign is open to everybody. Other campaigns are bought, or earned with medals.</summary>
    public bool canPlayForFree;

    /// <summary>Whether to show the button that leads to the rewards for medals.</summary>
    public bool showChests = true;

    /// <summary>The scenery of the land.</summary>
    public DataAsset? land;

    /// <summary>The calm music of the land.</summary>
    public SoundId music;
    public CampaignMap[] maps = [];

    /// <summary>Places for further battles. The map nearest to a place has to be won first.</summary>
    public SkirmishPlace[] skirmishes = [];

    /// <summary>The position of the buried treasure on the land.</summary>
    public Vector2 treasure;

    /// <summary>Maps whose lands touch, but which don't lead to each other.</summary>
    public CampaignBorder[] ignoreNeighbours = [];

    /// <summary>The events that open hidden maps.</summary>
    public HiddenMap[] events = [];

    /// <summary>The levels of the computer players' heroes and cards, from the lowest difficulty to the highest.</summary>
    public CampaignBotLevels[] growth = [];

    /// <summary>The rules by which friends help the player in a battle. A map can have its own.</summary>
    public CustomRulesInfo? booster;

    // Films for the first visit to the land, and for the victory on the last map.
    public MovieInfo? movieOnStart;
    public MovieInfo? movieOnEnd;

    /// <summary>Which part of the land belongs to which map.</summary>
    public CampaignTerritories territories => field ??= new(this);

    /// <summary>The index of the map with which the story of the land ends. Hidden maps don't count.</summary>
    public int lastIndex => Array.FindLastIndex(maps, map => !map.isHidden);

    /// <summary>The number of all medals that can be won in the campaign.</summary>
    public int maxMedals => maps.Sum(map => map.maxMedals);

    public int FindIndex(int mapId) => Array.FindIndex(maps, map => map.mapInfo?.mapId == mapId);
}

/// <summary>One map of a campaign, at its place on the land.</summary>
public struct CampaignMap
{
    public MapHeader? mapInfo;
    public Vector2 position;

    /// <summary>The highest difficulty that the map offers; <see cref="AIComplexity.Any"/> if it offers all.</summary>
    public AIComplexity aiMaxComplexity;

    /// <summary>Whether the map appears only when an event opens it. Hidden maps and their neighbours don't open each other.</summary>
    public bool isHidden;

    /// <summary>Special rules for all players when the map is played in this campaign.</summary>
    public CustomRulesInfo? rules;

    /// <summary>The number of medals that the map offers: one for each difficulty.</summary>
    public readonly int maxMedals => (int)(aiMaxComplexity == AIComplexity.Any ? AIComplexity.Expert : aiMaxComplexity);
}

/// <summary>The levels of a computer player's hero and cards. A value that isn't given counts as 1.</summary>
public struct CampaignBotLevels
{
    public int heroLevel;
    public int heroRank;
    public int cardLevel;

    public readonly void Equip(Matching.HeroChoice hero)
    {
        var cards = int.Max(1, cardLevel);
        (hero.level, hero.rank) = (int.Max(1, heroLevel), int.Max(1, heroRank));
        hero.skills = hero.skills?.Select(card => card with { level = cards }).ToArray();
    }
}

/// <summary>The border between the lands of two maps, given by the indexes of the maps in the campaign.</summary>
public struct CampaignBorder
{
    public int index;
    public int neighbour;
}
