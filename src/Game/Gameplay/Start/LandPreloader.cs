using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Scene.Effects;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>Paints the land of a match in the background, at all scales in which the match will show it.</summary>
public static class LandPreloader
{
    /// <summary>Paints the land. Maps that may come from other players are first painted in a small size, as a test.</summary>
    /// <param name="isAwaited">Whether the player is already waiting for the match.</param>
    /// <param name="detail">
    /// The resolution at which the screen will soon be drawn, as a fraction of the full one; null to use the current resolution.
    /// </param>
    public static async Task Prepare(Pictures pictures, MapHeader header, BattleStartParameters look, bool isAwaited = false, float? detail = null)
    {
        var size = WindowSystem.screen.size;
        await LandPaintingCheck.Of(pictures, header);
        await (isAwaited ? LandPainter.StartNow(Paint) : LandPainter.Order(Paint));

        void Paint()
        {
            var map = header.mapData!()!.ApplySeasonAndLight(header, look);
            GroundView.Prepare(pictures, header, map, FindZoom(header, map, size), isExact: false, detail,
                FindZoom(header, map, size, isWhole: header.isForMany), MinimapComponent.FindZoom(header, map));
            WaterWaves.GetPositions(GroundView.GetScenery(map));
        }
    }

    /// <summary>The approximate scale of the land in a match. The exact one depends on the panels over it, which aren't known yet.</summary>
    /// <param name="size">The size of the view.</param>
    /// <param name="isWhole">Whether the whole map is visible, as for players who wait for a match with many participants.</param>
    public static float FindZoom(MapHeader header, MapData map, Vector2 size, bool isWhole = false)
    {
        var (below, above) = HUDScreen.FindCovered(header);
        return new MapFraming(header, map, isWhole).FindZoom(size, below, above, GameplayHUDComponent.Height);
    }
}
