using VL2.Database;

namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    /// <summary>How many battles can be told at once: each has to be played again.</summary>
    public const int Most = 8;

    /// <summary>Those from before an update can't be played again, and are believed only once. So all that have waited come together.</summary>
    [LongestList(ClientDataTO.CampaignTO.NumbersAhead)]
    public CampaignGameTO[]? items;

    /// <summary>Names the rules and records of this client. Some of the battles can be older.</summary>
    public string? exact;
}

/// <summary>One battle of a campaign, as the game tells it. The server plays it again, so all else follows from that.</summary>
public sealed class CampaignGameTO : ModelTO
{
    /// <summary>A number that the server has given for battles. By it the battle counts only once, and its chance follows from it.</summary>
    public long id;

    /// <summary>The number of the map.</summary>
    public int game;

    /// <summary>The difficulty, which is also how many stars a victory brings.</summary>
    public int stars;

    // The place where somebody makes trouble again and again, and how often the person had beaten them; 0 when it was about the map itself.
    public int skirmish;
    public int victories;

    /// <summary>In seconds.</summary>
    public long time;

    /// <summary>How it has ended, as the game has seen it.</summary>
    public bool win;

    /// <summary>Names the rules and records by which it was fought. By others it would be another battle.</summary>
    public string? exact;

    // Who has led the person, with which cards and which talent.
    public int heroId;
    public int[]? cards;
    public int talent;

    /// <summary>What the hero wore. Whoever tells of nothing wore nothing.</summary>
    public WornItem[]? gear;

    /// <summary>The person has asked their friends for help.</summary>
    public bool isHelped;

    /// <summary>How many ticks were played.</summary>
    public long ticks;

    /// <summary>All that the person has ordered, as recorded matches hold it, in Base64.</summary>
    public string? commands;
}

/// <summary>What a battle of a campaign has brought.</summary>
public sealed class CampaignResponseTO : ModelTO
{
    // For new stars, beside all that a match brings.
    public int gold;
    public int gems;
    public BattleDropTO? drop;
}
