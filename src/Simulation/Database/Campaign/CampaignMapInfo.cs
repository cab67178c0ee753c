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

    /// <summary>Whether the campaign is open to everybody. Others are bought, or earned with stars.</summary>
    public bool canPlayForFree;

    /// <summary>Whether the stars of this campaign bring rewards.</summary>
    public bool showChests = true;

    /// <summary>The picture of the land, as maps have theirs.</summary>
    public DataAsset? land;

    /// <summary>The calm music of the land.</summary>
    public SoundId music;
    public CampaignMap[] maps = [];

    /// <summary>What there is to do in lands that are won.</summary>
    public SkirmishPlace[] skirmishes = [];

    /// <summary>Where its treasure lies buried.</summary>
    public Vector2 treasure;

    /// <summary>Maps whose lands touch, but which don't lead to each other.</summary>
    public CampaignBorder[] ignoreNeighbours = [];

    /// <summary>What opens hidden places.</summary>
    public CampaignEvent[] events = [];

    /// <summary>How far the heroes and cards of computer players have come, from the lowest difficulty to the highest.</summary>
    public CampaignGrowth[] growth = [];

    /// <summary>What helps whoever asks for it, where a map has no help of its own.</summary>
    public CustomRulesInfo? booster;

    // Films before the first battle and after the last.
    public MovieInfo? movieOnStart;
    public MovieInfo? movieOnEnd;

    /// <summary>Which part of the land belongs to which map.</summary>
    public CampaignZones zones => field ??= new(this);

    /// <summary>The map with which the story of the land ends. Hidden places are no part of it.</summary>
    public int lastIndex => Array.FindLastIndex(maps, map => !map.isHidden);

    /// <summary>The number of all stars that can be won in the campaign.</summary>
    public int mostStars => maps.Sum(map => map.mostStars);

    public int FindIndex(int mapId) => Array.FindIndex(maps, map => map.mapInfo?.mapId == mapId);
}

/// <summary>One map of a campaign, at its place on the land.</summary>
public struct CampaignMap
{
    public MapHeader? mapInfo;
    public Vector2 position;

    /// <summary>The strongest computer players who can be met there; Any: all.</summary>
    public AIComplexity aiMaxComplexity;

    /// <summary>The map's land is there, but no way leads to it or on from it, and nobody sees a button until an event opens it.</summary>
    public bool isHidden;

    /// <summary>What is different there for everybody, on a map that has other rules elsewhere.</summary>
    public CustomRulesInfo? rules;

    /// <summary>All stars of the map, one for each difficulty.</summary>
    public readonly int mostStars => (int)(aiMaxComplexity == AIComplexity.Any ? AIComplexity.Expert : aiMaxComplexity);
}

/// <summary>What computer players have reached. A level or rank that isn't given is 1.</summary>
public struct CampaignGrowth
{
    public int heroLevel;
    public int heroRank;
    public int cardLevel;

    public readonly void GiveTo(Matching.HeroChoice hero)
    {
        var cards = int.Max(1, cardLevel);
        (hero.level, hero.rank) = (int.Max(1, heroLevel), int.Max(1, heroRank));
        hero.skills = hero.skills?.Select(card => card with { level = cards }).ToArray();
    }
}

/// <summary>The border between the lands of two maps, which are named by their indexes in the campaign.</summary>
public struct CampaignBorder
{
    public int index;
    public int neighbour;
}
