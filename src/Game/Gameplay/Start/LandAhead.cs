using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Scene.Effects;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>Paints the land of a match beside the game, in all sizes in which it will be seen there.</summary>
public static class LandAhead
{
    /// <summary>The land of a stranger's map is painted after its trial.</summary>
    /// <param name="isAwaited">Somebody waits for the match already.</param>
    /// <param name="detail">The share of the screen's pixels that will be drawn then, if it is about to change.</param>
    public static async Task Prepare(Pictures pictures, MapHeader header, BattleStartParameters look, bool isAwaited = false, float? detail = null)
    {
        var size = WindowSystem.screen.size;
        await LandTrial.Of(pictures, header);
        await (isAwaited ? LandPainter.OrderAtOnce(Paint) : LandPainter.Order(Paint));

        void Paint()
        {
            var map = header.mapData!()!.Dress(header, look);
            GroundView.Prepare(pictures, header, map, FindZoom(header, map, size), isExact: false, detail,
                FindZoom(header, map, size, isWhole: header.isForMany), MinimapComponent.FindZoom(header, map));
            Waves.GetPlaces(GroundView.GetScenery(map));
        }
    }

    /// <summary>How large the land of a match is seen, or nearly so: the match has still to find out what lies over it.</summary>
    /// <param name="size">The size of the view.</param>
    /// <param name="isWhole">Whether all of the land is seen, as by those who wait for a match of many players.</param>
    public static float FindZoom(MapHeader header, MapData map, Vector2 size, bool isWhole = false)
    {
        var (below, above) = HUDScreen.FindCovered(header);
        return new MapOutlook(header, map, isWhole).FindZoom(size, below, above, GameplayHUDComponent.Height);
    }
}
