/*
 * Checks the header of a map, then each seat in it against the buildings of the loaded map.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class MapHeaderRule : RecordRule<MapHeader>
{
    /// <summary>Only battle royal, which shrinks its map, has room for so many.</summary>
    private const int TooManyPlayers = 8;

    protected override void Check(MapHeader map)
    {
        // A missing list counts as empty, and then fails the check for 2 to 7 players.
        var players = map.players ?? [];
        Expect(map.mapId > 0, "mapId", "Others name the map by its number");
        Expect(!map.title.IsNone(), "title", "A map needs a title");
        Expect(map.mapData != null, "mapData", "There is nothing to play on");
        Expect(map.neutralRace is not null, "neutralRace", "The neutral buildings need a race");
        Expect(players.Length is > 1 and < TooManyPlayers, "players", $"A map is made for 2 to {TooManyPlayers - 1} players");
        // Seats without a player share the colour null, so two of them also count as a duplicate.
        Expect(players.Select(seat => seat.player?.color).Distinct().Count() == players.Length, "players", "Two players have the same colour");
        for (var i = 0; i < players.Length; i++) CheckSeat(players[i], map.mapData?.Load(this), $"players.{i}");
    }

    private void CheckSeat(PlayerData seat, MapData? map, string place)
    {
        Expect(seat.player is { isNeutral: false }, place, "Who plays here?");
        Expect(seat.race is not null && seat.hero is not null, place, "A player needs a race and a hero");
        // Comparing with false lets a missing map pass here, because Check has reported the
        // missing mapData already.
        Expect(map?.points.list.Exists(point => point.startOwner == seat.player) != false, place, "This player would begin without a building");
    }
}
