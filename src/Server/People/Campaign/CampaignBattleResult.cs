using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.People;

/// <summary>A campaign battle that is over, as the server has replayed it, or as the client has reported it if no replay is possible.</summary>
internal sealed record CampaignBattleResult
{
    public required long number { get; init; }
    public required int map { get; init; }
    public required int difficulty { get; init; }
    public int hero { get; init; }

    /// <summary>The place with troublemakers; 0 for the map itself.</summary>
    public int skirmish { get; init; }

    /// <summary>How often the troublemakers there had been beaten before.</summary>
    public int victories { get; init; }
    public bool isHelped { get; init; }

    /// <summary>Whether the player has stayed until the end.</summary>
    public bool isFoughtOut { get; init; }
    public bool won { get; init; }

    /// <summary>Why it was lost.</summary>
    public DefeatStatus reason { get; init; }

    /// <summary>How long it has taken, in milliseconds; 0 if it couldn't be replayed.</summary>
    public long length { get; init; }

    /// <summary>The player's statistics in the battle.</summary>
    public float[] counts { get; init; } = [];

    /// <summary>The number of the map, or of the place with troublemakers.</summary>
    public int place => skirmish > 0 ? skirmish : map;

    /// <summary>The battle in the form that all matches have.</summary>
    public HistoryListTO.HistoryItem ToMatch(CallContext context) => new()
    {
        matchId = number,
        mapId = map,
        matcher = (int)BattleType.Campaign,
        startBattleTime = context.person.clock.system - length,
        endBattleTime = context.person.clock.system,
        players =
        [
            new()
            {
                userInfo = new() { userId = context.person.id },
                heroClientId = context.person.ChooseHero(hero).clientId, // the current hero counts if the map provides one whom the player lacks
                win = won,
                status = (int)reason,
                values = counts,
            },
        ],
    };
}
