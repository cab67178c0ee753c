using VL2.Database;

namespace VL2.ServerApi;

/// <summary>Campaign results sent to the server.</summary>
public sealed class CampaignGamesTO : ModelTO
{
    /// <summary>The maximum number of battles that the server replays for one call, because this takes time.</summary>
    public const int MaxGames = 8;

    /// <summary>
    /// The battles to report. Those from before an update are all sent in one call, even if they are more than <see cref="MaxGames"/>, because the
    /// server accepts them only in the first call after the update.
    /// </summary>
    [MaxItems(ClientDataTO.CampaignTO.NumbersAhead)]
    public CampaignGameTO[]? items;

    /// <summary>The hash of this client's rules and records. Some of the battles may be from an older version.</summary>
    public string? exact;
}

/// <summary>
/// One campaign battle, as reported by the client. The server replays it to check the result, unless the game has been updated since.
/// </summary>
public sealed class CampaignGameTO : ModelTO
{
    /// <summary>The number of the battle, which is also its random seed. The server accepts each number only once.</summary>
    public long id;

    /// <summary>The number of the map.</summary>
    public int game;

    /// <summary>The difficulty, which is also the number of medals that a victory on a map is worth.</summary>
    public int stars;

    // For a battle against troublemakers: the number of their place, and how often the player had beaten them before. Both are 0 for other battles.
    public int skirmish;
    public int victories;

    /// <summary>The length of the battle in seconds.</summary>
    public long time;

    /// <summary>Whether the player has won, according to the client.</summary>
    public bool win;

    /// <summary>The hash of the rules and records of this battle. With other rules, the replay could end differently.</summary>
    public string? exact;

    // The player's hero, cards and talent.
    public int heroId;
    public int[]? cards;
    public int talent;

    public WornItem[]? gear;

    /// <summary>Whether the player has asked their friends for help.</summary>
    public bool isHelped;

    /// <summary>How many ticks were played.</summary>
    public long ticks;

    /// <summary>All orders of the player in binary form, as Base64.</summary>
    public string? commands;
}

/// <summary>The rewards for the reported campaign battles. If there are several, the drop is that of the last one that counts.</summary>
public sealed class CampaignResponseTO : ModelTO
{
    // The gold and gems among the rewards for new medals. Older games only read these, and older servers only send these.
    public int gold;
    public int gems;

    /// <summary>Everything that new medals have brought, in addition to the rewards in the drop.</summary>
    public CargoTO[]? medals;
    public BattleDropTO? drop;

    public void AddMedals(CargoTO[] things)
    {
        medals = GiftKinds.Sum([.. medals ?? [], .. things]);
        (gold, gems) = (Count(Currency.Gold), Count(Currency.Gems));

        int Count(Currency currency) => Array.Find(medals, thing => thing.currency.clientId == (int)currency)?.currency.count ?? 0;
    }
}
