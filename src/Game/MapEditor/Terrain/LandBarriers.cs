using SkiaSharp;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Finds the barriers of a land: water, cliffs and forests. Buildings can't stand there, and armies need crossings.</summary>
internal static class LandBarriers
{
    public static SKPath Find(MapData map)
    {
        var scenery = (MapScenery)map.frontObjectSource!;
        var barriers = Barriers.Find(scenery);
        using var woods = GroundFrame.Join(scenery.woods);
        barriers.Op(woods, SKPathOp.Union, barriers);
        return barriers;
    }
}
