using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Creates matches from the maps, heroes and rules that the game has loaded.</summary>
public static class MatchFactory
{
    /// <param name="result">The players and the rules of the match.</param>
    public static BattleSetup Create(MapHeader map, Matching.Result result, Matching.Parameters parameters)
    {
        DatabaseManager.instance.packs.Remember(map);
        return FindRecords(parameters).Create(map, result, parameters);
    }

    /// <summary>
    /// Loads a match on this map in the background, without showing it. While a reference to it exists, the next match on the map can load faster,
    /// because it shares the lanes of the roads.
    /// </summary>
    public static Task<Battle> LoadAhead(MapHeader map) => Task.Factory.StartNew(() =>
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var battle = new Battle(FindRecords(parameters).Create(map, MatchRecords.AssignSeats(map, 1, parameters), parameters),
            new() { createModule = (slot, battle) => slot == ModuleSlot.AI ? new Modules.AI.Module(battle) : null });
        battle.Load();
        return battle;
    }, TaskCreationOptions.LongRunning);

    /// <summary>Creates the match that a server has arranged, for a player or a spectator.</summary>
    /// <exception cref="InvalidDataException">The map doesn't exist, or a seat has no player with a known hero.</exception>
    public static BattleSetup Create(Matching.Result match)
    {
        var setup = DatabaseManager.instance.sharedMatches.Create(match, match.CreateParameters());
        if (setup.mapHeader.players?.All(seat => HasHero(setup, seat)) != true)
            throw new InvalidDataException("A player of the match has no hero, or one that this version of the game doesn't know");
        return setup with { mode = match.spectators.Length > 0 ? Battle.Mode.Spectator | Battle.Mode.ShowArrows : Battle.Mode.Default };
    }

    /// <summary>Creates a recorded match again.</summary>
    public static BattleSetup Create(ReplayData script)
        => (script.isCampaign ? DatabaseManager.instance.sharedMatches : FindRecords(script.matchingParameters)).Create(script);

    /// <summary>Creates another match with the same players and map, but another random seed.</summary>
    public static BattleSetup Repeat(BattleSetup setup) => setup with
    {
        map = MatchRecords.Load(setup.mapHeader),
        matchingResult = setup.matchingResult with { roomId = GlobalRandom.Range(1, int.MaxValue) },
    };

    private static bool HasHero(BattleSetup setup, PlayerData seat)
        => Array.Find(setup.matchingResult.connectedPlayers, player => player.info.color == seat.player?.color) is { } player
            && setup.FindHero(seat, player.user.hero) != null;

    private static MatchRecords FindRecords(Matching.Parameters parameters)
        => parameters.real ? DatabaseManager.instance.sharedMatches : DatabaseManager.instance.matches;
}
