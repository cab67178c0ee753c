using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Routes;
using VL2.Views.Ground;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Units without a battle.</summary>
internal static class BattleScenes
{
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
