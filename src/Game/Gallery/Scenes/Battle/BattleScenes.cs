using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Scene.Effects;
using VL2.Gameplay.Scene.Orders;
using VL2.Views.Ground;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>What battles will look like, on maps of the game.</summary>
internal static class BattleScenes
{
    /// <summary>Two sides with companies on their way, and an order.</summary>
    [GalleryScene("stage/meadow")]
    public static Node OpenMeadow(Pictures pictures)
    {
        var header = MapScenes.Find("two-fords");
        var view = new MapPicture(pictures, header);
        var (blue, red) = (header.players![0], header.players[1]);
        var places = view.map.points.list;
        view.world.Add(new Armies(view.ground.standing,
        [
            March(blue, from: 0, to: 2, ranks: 7, start: 280),
            March(blue, from: 1, to: 4, ranks: 5, start: 160),
            March(red, from: 11, to: 4, ranks: 14, start: 480),
            March(red, from: 6, to: 7, ranks: 8, start: 260),
        ]));
        view.world.Add(new Ambience(pictures, view.ground.style));
        view.world.Add(new ArrowView { from = places[0].position, to = places[5].position, colors = blue.player!.palette!.arrow.arrowColor });
        foreach (var place in places) view.world.Add(new Sign(pictures, place));
        return view;

        Company March(PlayerData side, int from, int to, int ranks, float start)
        {
            var route = view.map.routes.FindRoute(from, to, out var returns)!;
            var road = new Spline(route, 2, new LaneSettings(columnsPadding: 25, pathPointOffset: 70));
            return new(pictures, side, road) { ranks = ranks, rankGap = 36, scale = 0.9f, start = start, returns = returns };
        }
    }

    /// <summary>As much as a battle ever shows: more than two thousand units of four peoples, on all roads of a map.</summary>
    [GalleryScene("stage/march")]
    public static Node OpenMarch(Pictures pictures)
    {
        const float rankGap = 16;
        var header = MapScenes.Find("tower-isles");
        var view = new MapPicture(pictures, header);
        var roads = RoadNetwork.Choose(view.map).Select(route => new Spline(route, 8, new LaneSettings(columnsPadding: 13, pathPointOffset: 70)));
        view.world.Add(new Armies(view.ground.standing, [.. roads.SelectMany(Fill)]));
        return view;

        IEnumerable<Company> Fill(Spline road)
        {
            var side = FindNearestSide(road.subSplines[0].GetPosition(road.length / 2, out _));
            var count = (int)(road.length / (8 * rankGap));
            var length = road.length / count;
            for (var i = 0; i < count; i++)
                yield return new(pictures, side, road) { ranks = (int)(length / rankGap) - 1, rankGap = rankGap, scale = 0.42f, start = i * length };
        }

        PlayerData FindNearestSide(Vector2 place)
        {
            var home = view.map.points.list.Where(point => point.startOwner != null).MinBy(point => Vector2.Distance(point.position, place))!;
            return header.players!.First(side => side.player == home.startOwner);
        }
    }
}
