using VL2.Database;

namespace VL2.ServerApi;

/// <summary>One battle of a campaign, as the game tells it. The server plays it again, so all else follows from that.</summary>
public sealed class CampaignGameTO : ModelTO
{
    /// <summary>One of those that the server has given for battles. By it the battle counts only once, and its chance follows from it.</summary>
    public long id;

    /// <summary>The number of the map.</summary>
    public int game;

    /// <summary>The difficulty: so many stars a victory brings.</summary>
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

    /// <summary>So many were played.</summary>
    public long ticks;

    /// <summary>All that the person has ordered, as recorded matches hold it, in Base64.</summary>
    public string? commands;
}
