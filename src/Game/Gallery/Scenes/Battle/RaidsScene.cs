/*
 * Extends a prepared match with points from which armies march into the map. AddSources has to run
 * before the match is created from the setup. For each source it adds a route and a starting
 * point, then schedules one move per source, and all three refer to the points by the same
 * indexes.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Gameplay;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Armies that come from outside the map, one after the other.</summary>
internal static class RaidsScene
{
    /// <summary>The starting positions of the armies, with the indexes of their target buildings.</summary>
    private static readonly (Vector2 position, int target)[] sources = [(new(-1560, -150), 0), (new(-420, 900), 1), (new(1560, 420), 9)];

    [GalleryScene("battle/raid")]
    public static Node Open(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        AddSources(setup);
        return new MatchWithoutCountdown(pictures, setup, _ => { });
    }

    private static void AddSources(BattleSetup setup)
    {
        // The count is read before the loop adds points, so that first + i is the index of each
        // new point. On a map with 12 points the sources become 12, 13 and 14.
        var (map, first) = (setup.map, setup.map.points.list.Count);
        foreach (var (i, (position, target)) in sources.Index())
        {
            var route = MapRoutesModule.CreateRouteInfo(position, map.points.list[target].position, makePointsBetween: true);
            (route.pointFromId, route.pointToId) = (first + i, target);
            map.routes.list.Add(route);
            map.points.list.Add(new()
            {
                position = position,
                startOwner = i < 2 ? setup.mapHeader.players![1].player : null, // the last army is neutral
                startType = PointType.House,
                startLevel = 1,
                values = map.points.list[0].values,
            });
        }
        // The moves start 4 apart and grow by 10 units: times 9, 13 and 17 with counts 20, 30 and
        // 40.
        map.environment.outmapUnits.defaultItem = new()
        {
            sourcePointsIndexFrom = first,
            moveActions = [.. sources.Select((source, i)
                => new OutmapUnits.MoveAction { time = 9 + 4 * i, from = first + i, to = source.target, count = 20 + 10 * i })],
        };
    }
}
