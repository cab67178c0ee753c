using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;

namespace VL2.Views;

/// <summary>The bare ground on a fold of a village's land: the roads, and the yards of its houses.</summary>
internal static class VillageRoads
{
    private const float Width = 54, YardRadius = 105;

    /// <summary>The width of roads that run from left to right, relative to roads that lead away from the viewer.</summary>
    private const float Flatness = 0.62f;

    /// <param name="land">The size of the whole land, in the units of the fold.</param>
    public static void Paint(SKCanvas canvas, Vector2 land, VillagePlan.LandFold fold, IEnumerable<VillagePlan.Thing> houses, GroundStyle style,
        Random random)
    {
        var ways = Array.ConvertAll(fold.ways, way => SmoothLine.Through([.. way.Select(point => point * land)], closed: false));
        using var yards = new SKPathBuilder();
        foreach (var house in houses)
            HandDrawing.AddBlot(yards, (land * house.place).ToSkia(), YardRadius * VillagePlan.FindScale(house.y) / fold.zoom,
                new Random(house.level)); // seeded by the level, so that a new house doesn't change the other yards
        using var together = yards.Detach();
        foreach (var path in ways)
        {
            using var trodden = CreateRoadArea(path, land.y, fold.zoom);
            together.Op(trodden, SKPathOp.Union, together);
        }
        using var bare = HandDrawing.Roughen(together, 34, 5, random.Next());
        Paths.Paint(canvas, bare, ways, style, random);
        foreach (var path in ways) path.Dispose();
    }

    /// <summary>The area of a road, which gets wider towards the viewer.</summary>
    private static SKPath CreateRoadArea(SKPath path, float height, float zoom)
    {
        const float Step = 14;
        using var measure = new SKPathMeasure(path);
        List<SKPoint> left = [], right = [];
        for (var at = 0f; at <= measure.Length; at += Step)
        {
            if (!measure.GetPositionAndTangent(at, out var position, out var along)) continue;
            var width = Width / 2 * VillagePlan.FindScale(position.Y / height) / zoom;
            var (x, y) = (-along.Y * width, along.X * width * Flatness);
            left.Add(new(position.X + x, position.Y + y));
            right.Add(new(position.X - x, position.Y - y));
        }
        right.Reverse();
        using var outline = new SKPathBuilder();
        outline.MoveTo(left[0]);
        foreach (var point in left.Concat(right)) outline.LineTo(point);
        outline.Close();
        using var drawn = outline.Detach();
        return drawn.Simplify();
    }
}
