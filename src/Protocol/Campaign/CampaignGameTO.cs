using VL2.Database;

namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    /// <summary>The maximum number of battles in one call, since the server has to play each of them again.</summary>
    public const int Most = 8;

    /// <summary>
    /// Battles from before an update can't be played again. The server accepts them without that, but only once, so all waiting ones are sent
    /// together.
    /// </summary>
    [LongestList(ClientDataTO.CampaignTO.NumbersAhead)]
    public CampaignGameTO[]? items;

    /// <summary>The hash of this client's rules and records. Some of the battles can be older.</summary>
    public string? exact;
}

/// <summary>One campaign battle, as reported by the game. The server plays it again, and gets everything else from that.</summary>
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

    /// <summary>In seconds.</summary>
    public long time;

    /// <summary>How it has ended, as the game has seen it.</summary>
    public bool win;

    /// <summary>The hash of the rules and records of this battle. With others it would be a different battle.</summary>
    public string? exact;

    // The player's hero, cards and talent.
    public int heroId;
    public int[]? cards;
    public int talent;

    /// <summary>What the hero wore. Null if they wore nothing.</summary>
    public WornItem[]? gear;

    /// <summary>The person has asked their friends for help.</summary>
    public bool isHelped;

    /// <summary>How many ticks were played.</summary>
    public long ticks;

    /// <summary>All orders of the player in the format of recorded matches, as Base64.</summary>
    public string? commands;
}

/// <summary>What a battle of a campaign has brought.</summary>
public sealed class CampaignResponseTO : ModelTO
{
    // For new medals, in addition to the rewards of a match.
    public int gold;
    public int gems;
    public BattleDropTO? drop;
}
