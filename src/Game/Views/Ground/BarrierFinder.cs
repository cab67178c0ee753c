using SkiaSharp;
using VL2.Views.Ground.Layers;

namespace VL2.Views.Ground;

/// <summary>Finds the barriers on a map: water, chasms, cliffs and solid earth.</summary>
internal static class BarrierFinder
{
    public static SKPath Find(MapScenery scenery)
    {
        var barriers = GroundCoordinates.Join([.. scenery.water, .. scenery.chasms], except: scenery.isles);
        foreach (var hill in scenery.hills)
        {
            using var top = GroundCoordinates.ToPath(hill);
            using var cliff = Hills.FindFootprint(top, hill.height);
            cliff.Op(top, SKPathOp.Difference, cliff);
            barriers.Op(cliff, SKPathOp.Union, barriers);
        }
        if (scenery.halls.Length == 0) return barriers;
        using var earth = Earth.FindFootprint(scenery);
        barriers.Op(earth, SKPathOp.Union, barriers);
        return barriers;
    }

    /// <summary>The areas that armies can't cross: the barriers without fords, bridges and ramps.</summary>
    public static SKPath FindImpassable(MapScenery scenery)
    {
        var barriers = Find(scenery);
        using var crossings = GroundCoordinates.Join([.. scenery.fords, .. scenery.bridges, .. scenery.ramps]);
        barriers.Op(crossings, SKPathOp.Difference, barriers);
        return barriers;
    }
}
