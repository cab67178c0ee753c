using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Makes matches from the game's own maps, heroes and numbers.</summary>
public static class MatchMaker
{
    /// <summary>Seats the players of a match on this machine. They play by the usual rules of the map.</summary>
    /// <param name="seed">The match's chance; any number but 0.</param>
    /// <param name="person">None: computer players sit everywhere.</param>
    /// <param name="seat">Where the person sits; by chance if it isn't given.</param>
    public static Matching.Result Seat(MapHeader map, long seed, Matching.Parameters parameters, Matching.UserInfo? person = null, int? seat = null)
        => new()
        {
            mapId = map.mapId,
            roomId = seed,
            mode = map.HasMode(Mode.FFA) ? Mode.FFA : Mode.COOP,
            winMode = map.usualMode,
            connectedPlayers = Matching.FillByDefault(parameters, map.players ?? [], person, seed, seat),
        };

    /// <param name="result">Who plays, and by which rules.</param>
    public static BattleSetup Create(MapHeader map, Matching.Result result, Matching.Parameters parameters)
        => FindRecords(parameters).Create(map, result, parameters);

    /// <summary>Makes the match of a server.</summary>
    public static BattleSetup Create(Matching.Result match) => DatabaseManager.instance.sharedMatches.Create(match, match.CreateParameters());

    /// <summary>Makes a recorded match once more.</summary>
    public static BattleSetup Create(MatchScript script) => FindRecords(script.matchingParameters).Create(script);

    /// <summary>The same people meet again on the same map, and have other luck.</summary>
    public static BattleSetup Repeat(BattleSetup setup) => setup with
    {
        map = MatchRecords.Load(setup.mapHeader),
        matchingResult = setup.matchingResult with { roomId = GlobalRandom.Range(1, int.MaxValue) },
    };

    private static MatchRecords FindRecords(Matching.Parameters parameters)
        => parameters.real ? DatabaseManager.instance.sharedMatches : DatabaseManager.instance.matches;
}
