using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.People;

/// <summary>A battle of a campaign that is over, as the server itself knows it.</summary>
internal sealed record FoughtBattle
{
    public required long number { get; init; }
    public required int map { get; init; }
    public required int difficulty { get; init; }
    public int hero { get; init; }

    /// <summary>The place where somebody has made trouble; 0 when it was about the map.</summary>
    public int skirmish { get; init; }

    /// <summary>How often those who make trouble there had been beaten before.</summary>
    public int victories { get; init; }
    public bool isHelped { get; init; }

    /// <summary>The person hasn't left before its end.</summary>
    public bool isFoughtOut { get; init; }
    public bool won { get; init; }

    /// <summary>Why it was lost.</summary>
    public DefeatStatus reason { get; init; }

    /// <summary>How long it has taken, in milliseconds.</summary>
    public long length { get; init; }

    /// <summary>What was counted for the person.</summary>
    public float[] counts { get; init; } = [];

    /// <summary>The number of the map, or of the place where somebody has made trouble.</summary>
    public int place => skirmish > 0 ? skirmish : map;

    /// <summary>The battle as a match like any other.</summary>
    public HistoryListTO.HistoryItem ToMatch(Turn turn) => new()
    {
        matchId = number,
        mapId = map,
        matcher = (int)BattleType.Campaign,
        startBattleTime = turn.person.clock.system - length,
        endBattleTime = turn.person.clock.system,
        players =
        [
            new()
            {
                userInfo = new() { userId = turn.person.id },
                heroClientId = turn.person.ChooseHero(hero).clientId, // a map can lend somebody else's hero
                win = won,
                status = (int)reason,
                values = counts,
            },
        ],
    };
}
