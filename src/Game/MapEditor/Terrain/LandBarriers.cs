using SkiaSharp;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>The areas of a map where buildings shouldn't stand and armies need crossings, such as water, cliffs and forests.</summary>
internal static class LandBarriers
{
    public static SKPath Find(MapData map)
    {
        var scenery = (MapScenery)map.frontObjectSource!;
        var barriers = BarrierFinder.Find(scenery);
        using var woods = GroundCoordinates.Join(scenery.woods);
        barriers.Op(woods, SKPathOp.Union, barriers);
        return barriers;
    }
}
