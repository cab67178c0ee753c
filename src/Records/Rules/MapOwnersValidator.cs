/*
 * Compares the owners of points with the seats of the map, in both directions: each player needs a
 * point, and each owner needs a seat. Marked points are only required for the modes that the map
 * allows. A map without content is passed over, since MapHeaderValidator reports missing data.
 */
using VL2.Gameplay.Modules.Mods;

namespace VL2.Database.Rules;

/// <summary>Every player must start with a building. Domination needs its beacons, and King of the Hill its throne.</summary>
internal sealed class MapOwnersValidator : RecordValidator<MapHeader>
{
    public override bool isForFinished => true;

    protected override void Check(MapHeader map)
    {
        if (map.GetCachedData() is not { points: var all }) return;
        var points = all.list;
        Expect(!map.HasModType(ModType.Domination) || all.HasGoal(ModType.Domination), "gameMode", "No points are marked as beacons");
        Expect(!map.HasModType(ModType.KingOfTheHill) || all.HasGoal(ModType.KingOfTheHill), "gameMode", "No point is marked as the throne");
        var players = map.players ?? [];
        for (var i = 0; i < players.Length; i++)
            Expect(points.Exists(point => point.startOwner == players[i].player), $"players.{i}", "This player would begin without a building");
        // A point without an owner is allowed. Otherwise an owner without a seat would hold a
        // building in a match that he isn't part of.
        for (var i = 0; i < points.Count; i++)
            Expect(points[i].startOwner is null || Array.Exists(players, seat => seat.player == points[i].startOwner), $"mapData.points.list.{i}",
                "Its \"startOwner\" is none of the players of this map");
    }
}
