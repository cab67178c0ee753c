using KX;
using VL2.Database;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>Fills large gaps between the buildings with groves, ponds and fields.</summary>
internal sealed class GapFiller(RandomShapes hand, Symmetry symmetry, MapData map)
{
    private const int Most = 3, Choice = 60;

    /// <summary>
    /// The distance from the edge of a gap to the nearest building. It leaves space for armies and for the free area around the building.
    /// </summary>
    private const float Ways = 165;

    private const float SmallestRadius = 80, LargestRadius = 190;

    private readonly MapScenery land = (MapScenery)map.frontObjectSource!;

    public void Fill()
    {
        for (var i = 0; i < Most; i++)
        {
            var (position, radius) = FindLargest();
            if (radius < SmallestRadius) return;
            var stroke = hand.Ring(position, new Vector2(1, 0.6f) * MathF.Min(radius, LargestRadius));
            var shapes = StrokeConverter.Shape(stroke, TerrainType.Wood, symmetry);
            var kind = hand.Choose(10);
            if (kind < 5 || land.style.frozen) land.woods = [.. land.woods, .. shapes];
            else if (kind < 7) land.water = [.. land.water, .. shapes];
            else land.patches = [.. land.patches, .. CreatePatches(shapes)];
        }
    }

    private IEnumerable<MapScenery.Patch> CreatePatches(MapScenery.Shape[] shapes)
    {
        var kind = hand.Choose(MapScenery.PatchKind.Flowers, MapScenery.PatchKind.Wheat, MapScenery.PatchKind.Cabbage);
        return shapes.Select(shape => new MapScenery.Patch { points = shape.points, kind = kind });
    }

    private (Vector2 position, float radius) FindLargest()
    {
        using var barriers = LandBarriers.Find(map);
        var placement = new BuildingPlacement(map, symmetry, barriers);
        return Enumerable.Range(0, Choice).Select(_ => MoveToAxis(new(hand.Between(-750, 0), hand.Between(-420, 420))))
            .Select(position => (position, radius: Measure(position, placement))).MaxBy(gap => gap.radius);
    }

    /// <summary>
    /// Moves a place to the middle between itself and its nearby copies, so that a single shape is drawn there instead of several that touch each
    /// other.
    /// </summary>
    private Vector2 MoveToAxis(Vector2 position)
    {
        Vector2[] near = [.. symmetry.Repeat(position).Where(image => Vector2.Distance(image, position) < 2 * LargestRadius)];
        return near.Aggregate((sum, image) => sum + image) / near.Length;
    }

    private float Measure(Vector2 position, BuildingPlacement placement)
    {
        var radius = map.points.list.Min(point => Vector2.Distance(point.position, position)) - Ways;
        var around = new[] { Vector2.zero, new(1, 0), new(-1, 0), new(0, 1), new(0, -1) };
        var isFree = around.All(delta => placement.IsFirm(position + delta * MathF.Min(radius, LargestRadius)))
            && land.patches.All(field => Vector2.Distance(StrokeConverter.MiddleOf(field), position) > 2 * LargestRadius);
        return isFree ? radius : 0;
    }
}
