using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Heroes;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>
/// Makes matches from the game's own maps, heroes and numbers. That is for one thread at a time, as all search for records is; the
/// matches can then run on any.
/// </summary>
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
    public static BattleSetup Create(MapHeader map, Matching.Result result, Matching.Parameters parameters) => new()
    {
        mapHeader = map,
        map = Load(map),
        parameters = Find(data => data.battleParametersDefaultResource),
        morale = DatabaseManager.GetFilteredFirst<MoraleInfo>(),
        neutralPlayer = DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.isNeutral)
            ?? throw new InvalidOperationException("There is no neutral player among the records"),
        emotions = [.. DatabaseManager.GetFiltered<EmotionInfo>().OrderBy(emotion => emotion.clientId)],
        findHero = HeroesManager.GetInfo,
        findSkill = clientId => DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.clientId == clientId),
        aiComplexities = DatabaseManager.GetFiltered<AIComplexityInfo>(),
        matchingParameters = parameters,
        matchingResult = result,
    };

    /// <summary>Makes a recorded match once more.</summary>
    public static BattleSetup Create(MatchScript script)
    {
        var mapId = script.matchingResult.mapId;
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == mapId)
            ?? throw new InvalidDataException($"There is no map {mapId}");
        var setup = Create(map, script.matchingResult, script.matchingParameters);
        return setup with { startParameters = script.startParameters, isCampaign = script.isCampaign };
    }

    /// <summary>The same people meet again on the same map, and have other luck.</summary>
    public static BattleSetup Repeat(BattleSetup setup) => setup with
    {
        map = Load(setup.mapHeader),
        matchingResult = setup.matchingResult with { roomId = GlobalRandom.Range(1, int.MaxValue) },
    };

    /// <summary>A match changes its map, so each has its own.</summary>
    private static MapData Load(MapHeader map) => map.mapData?.Invoke() ?? throw new InvalidOperationException($"{map.name} has no \"mapData\" yet");

    private static T Find<T>(Func<GameplayDatabaseMap, T> choose) where T : class
        => DatabaseManager.GetSource(data => choose(data.gameplayDatabaseMap))
            ?? throw new InvalidOperationException($"database.json names no {typeof(T).Name}");
}
