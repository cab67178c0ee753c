using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>Players and owners of servers can draw a lot, but nothing that would take for ever to paint.</summary>
internal sealed class SceneryExtentRule : RecordRule<MapScenery>
{
    /// <summary>The lands of the game have a fifth of it.</summary>
    private const int MostPlaces = 2000, MostThings = 400;

    /// <summary>Of a hill, a river or a thing.</summary>
    private const float GreatestHeight = 500, GreatestWidth = 2000, GreatestScale = 10;

    protected override void Check(MapScenery scenery)
        => Expect(!IsExcessive(scenery), "", "Nobody can paint so much: leave something out, or draw it smaller");

    private static bool IsExcessive(MapScenery scenery)
    {
        MapScenery.Shape[] shapes =
        [
            .. scenery.regions, .. scenery.water, .. scenery.isles, .. scenery.fords, .. scenery.bridges, .. scenery.hills, .. scenery.chasms,
            .. scenery.halls, .. scenery.ramps, .. scenery.patches,
        ];
        return shapes.Sum(shape => shape.points.Length) > MostPlaces || scenery.things.Length + scenery.movers.Length > MostThings
            || Array.Exists(shapes, shape => shape.width is < 0 or > GreatestWidth)
            || Array.Exists(scenery.hills, hill => hill.height is < 0 or > GreatestHeight)
            || Array.Exists(scenery.things, thing => thing.scale is < 0 or > GreatestScale);
    }
}
