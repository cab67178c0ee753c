using VL2.Database;

namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    /// <summary>The maximum number of battles that the server replays for one call, because this takes time.</summary>
    public const int Most = 8;

    /// <summary>
    /// Battles from before an update can't be replayed. The server accepts them without a replay, but only once, so all waiting battles are sent
    /// together.
    /// </summary>
    [LongestList(ClientDataTO.CampaignTO.NumbersAhead)]
    public CampaignGameTO[]? items;

    /// <summary>The hash of this client's rules and records. Some of the battles may be from an older version.</summary>
    public string? exact;
}

/// <summary>One campaign battle, as reported by the client. The server replays it to check the result.</summary>
public sealed class CampaignGameTO : ModelTO
{
    /// <summary>A battle number from the server. It ensures that the battle counts only once, and is its random seed.</summary>
    public long id;

    /// <summary>The number of the map.</summary>
    public int game;

    /// <summary>The difficulty, which is also how many medals a victory brings.</summary>
    public int stars;

    // The place of the troublemakers, and how often the player had beaten them before; 0 if the battle was for the map itself.
    public int skirmish;
    public int victories;

    /// <summary>The length of the battle in seconds.</summary>
    public long time;

    /// <summary>Whether the player has won, according to the client.</summary>
    public bool win;

    /// <summary>The hash of the rules and records of this battle. With other rules, its replay would have another result.</summary>
    public string? exact;

    // The player's hero, cards and talent.
    public int heroId;
    public int[]? cards;
    public int talent;

    /// <summary>The gear that the hero wore; null if they wore nothing.</summary>
    public WornItem[]? gear;

    /// <summary>Whether the player has asked their friends for help.</summary>
    public bool isHelped;

    /// <summary>How many ticks were played.</summary>
    public long ticks;

    /// <summary>All orders of the player in the format of recorded matches, as Base64.</summary>
    public string? commands;
}

/// <summary>The rewards of a campaign battle.</summary>
public sealed class CampaignResponseTO : ModelTO
{
    // For new medals, in addition to the rewards of a match.
    public int gold;
    public int gems;
    public BattleDropTO? drop;
}
