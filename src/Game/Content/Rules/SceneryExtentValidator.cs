using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>Limits the size and detail of landscapes, so that the game can draw them in a reasonable time.</summary>
internal sealed class SceneryExtentValidator : RecordValidator<MapScenery>
{
    /// <summary>The maximum numbers of outline points and of things in a landscape. The points of woods are counted separately.</summary>
    private const int MaxPlaces = 2000, MaxThings = 400;

    /// <summary>The maximum number of particle layers in a landscape. All of them are updated in each frame.</summary>
    private const int MaxSprays = 60;

    /// <summary>The maximum number of points in one shape. The shapes of the game have up to 41.</summary>
    private const int MaxPointsPerShape = 100;

    /// <summary>The maximum work for drawing one landscape, as estimated by <see cref="PaintingCost"/>.</summary>
    private const float MaxWork = 20_000;

    /// <summary>The maximum distance of an outline point from the origin. In the landscapes of the game, it is up to 5700.</summary>
    private const float MaxDistance = 8000;

    protected override void Check(MapScenery scenery)
        => Expect(!IsExcessive(scenery), "", "Drawing this landscape takes too long: remove something, or make it smaller");

    private static bool IsExcessive(MapScenery scenery)
    {
        MapScenery.Shape[] shapes =
        [
            .. scenery.regions, .. scenery.water, .. scenery.isles, .. scenery.fords, .. scenery.bridges, .. scenery.hills, .. scenery.chasms,
            .. scenery.halls, .. scenery.ramps, .. scenery.patches,
        ];
        return int.Max(CountPlaces(shapes), CountPlaces(scenery.woods)) > MaxPlaces || scenery.things.Length + scenery.movers.Length > MaxThings
            || scenery.things.Select(thing => thing.spray).Concat(scenery.movers.Select(mover => mover.spray))
                .Sum(spray => spray?.layers.Length ?? 0) > MaxSprays
            || shapes.Concat(scenery.woods).Any(IsTooLarge) || PaintingCost.Of(scenery) > MaxWork;
    }

    private static int CountPlaces(MapScenery.Shape[] shapes) => shapes.Sum(shape => shape.points.Length);

    private static bool IsTooLarge(MapScenery.Shape shape)
        => shape.points.Length > MaxPointsPerShape || Array.Exists(shape.points, position => !(position.magnitude <= MaxDistance));
}
