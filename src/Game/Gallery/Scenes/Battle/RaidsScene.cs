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
    private static readonly (Vector2 place, int target)[] sources = [(new(-1560, -150), 0), (new(-420, 900), 1), (new(1560, 420), 9)];

    [GalleryScene("battle/raid")]
    public static Node Open(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        AddSources(setup);
        return new BegunMatch(pictures, setup, _ => { });
    }

    private static void AddSources(BattleSetup setup)
    {
        var (map, first) = (setup.map, setup.map.points.list.Count);
        foreach (var (i, (place, target)) in sources.Index())
        {
            var way = MapRoutesModule.CreateRouteInfo(place, map.points.list[target].position, makePointsBetween: true);
            (way.pointFromId, way.pointToId) = (first + i, target);
            map.routes.list.Add(way);
            map.points.list.Add(new()
            {
                position = place,
                startOwner = i < 2 ? setup.mapHeader.players![1].player : null, // the last army is neutral
                startType = PointType.House,
                startLevel = 1,
                values = map.points.list[0].values,
            });
        }
        map.environment.outmapUnits.defaultItem = new()
        {
            sourcePointsIndexFrom = first,
            moveActions = [.. sources.Select((source, i)
                => new OutmapUnits.MoveAction { time = 9 + 4 * i, from = first + i, to = source.target, count = 20 + 10 * i })],
        };
    }
}
