using KX.Engine;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>Chooses a random next map for several players at one machine, so that none of them has to choose it.</summary>
internal static class RandomNextMap
{
    /// <summary>Creates the next match for the players at this machine, on another map with the same number of seats if there is one.</summary>
    public static BattleSetup Draw(BattleSetup last)
    {
        var maps = FreePlayMaps.open.Where(map => map.mapId != last.mapHeader.mapId && map.players!.Length == last.mapHeader.players!.Length
            && map.maxLocalPlayers > LocalPlayers.guests.Count).ToArray();
        var map = maps.Length == 0 ? last.mapHeader : maps[GlobalRandom.Range(0, maps.Length)];
        var parameters = new OfflineMatchDeck(HeroesManager.instance.chosen).ToParameters(map);
        parameters.aiComplexity = last.matchingParameters.aiComplexity;
        var match = MatchRecords.AssignSeats(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = LocalPlayerIds.UserId });
        MatchOptions.Apply(map, match);
        GuestSeats.Assign(map, match, match.connectedPlayers);
        return MatchFactory.Create(map, match, parameters);
    }
}
