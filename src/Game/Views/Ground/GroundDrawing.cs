using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground.Layers;

namespace VL2.Views.Ground;

/// <summary>The picture of a map's ground, with its hills, roads, water and bridges.</summary>
internal sealed record GroundDrawing(MapScenery scenery, RoadLayout roadLayout, SpecialGround special, Rect land, MapScenery.Thing[] plants)
    : IDrawing
{
    /// <summary>The strength of the blur at the border between two regions.</summary>
    private const float Border = 60;

    public float margin => 0;

    /// <summary>Compares only the scenery, because there is only one drawing for each scenery.</summary>
    public bool Equals(GroundDrawing? other) => scenery == other?.scenery;

    public override int GetHashCode() => scenery.GetHashCode();

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var area = GroundCoordinates.ToPicture(land);
        canvas.Scale(size.x / land.width, size.y / land.height);
        canvas.Translate(-area.Left, -area.Top);
        if (scenery.regions.Length == 0) Paint(canvas, area, scenery);
        else PaintCountries(canvas, area);
    }

    /// <summary>
    /// Paints the land in its main style, and then the regions over it. Several regions are painted in parallel, because painting is slow.
    /// </summary>
    private void PaintCountries(SKCanvas canvas, SKRect area)
    {
        var toPixels = canvas.TotalMatrix;
        var ground = LandPainter.StartNow(() => Paint(canvas, area, scenery));
        foreach (var some in scenery.regions.Chunk(int.Max(1, Environment.ProcessorCount / 2)))
        {
            var works = Array.ConvertAll(some, region => LandPainter.StartNow(() => PaintRegion(toPixels, area, region)));
            ground.Wait();
            canvas.ResetMatrix();
            foreach (var task in works)
            {
                using var country = task.Result.country;
                canvas.DrawSurface(country, task.Result.position);
            }
        }
    }

    /// <summary>
    /// Paints the land in the style of a region, and keeps the part within that region. This way, roads and rivers continue across the border.
    /// </summary>
    /// <returns>The painted part, and its position in the picture.</returns>
    private (SKSurface country, SKPoint position) PaintRegion(SKMatrix toPixels, SKRect area, MapScenery.Region region)
    {
        using var even = GroundCoordinates.ToPath(region);
        using var shape = HandDrawing.Roughen(even, 150, 50, scenery.seed);
        var seen = SKRect.Intersect(SKRect.Inflate(shape.Bounds, 2 * Border, 2 * Border), area);
        var pixels = SKRectI.Ceiling(toPixels.MapRect(seen), outwards: true);
        var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear();
        canvas.Translate(-pixels.Left, -pixels.Top);
        canvas.Concat(toPixels);
        canvas.ClipRect(seen);
        Paint(canvas, area, scenery.In(region.style));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Border);
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstIn };
        using var inside = new SKPaint { MaskFilter = blur, IsAntialias = true };
        canvas.SaveLayer(cut);
        canvas.DrawPath(shape, inside);
        canvas.Restore();
        return (surface, pixels.Location);
    }

    private void Paint(SKCanvas canvas, SKRect area, MapScenery scenery)
    {
        var random = new Random(scenery.seed);
        Soil.Paint(canvas, area, scenery.style, random);
        if (scenery.chasms.Length > 0) Chasms.Paint(canvas, area, scenery, random);
        foreach (var hill in scenery.hills)
        {
            Hills.Paint(canvas, hill, scenery.style, random);
            foreach (var ramp in scenery.ramps) Hills.PaintRamp(canvas, ramp, hill, scenery.style, random);
        }
        PaintPatches(paved: false);
        using var water = new Water(scenery, random);
        water.PaintShore(canvas);
        using var paths = new Paths(roadLayout, random);
        paths.Paint(canvas, scenery.style, random);
        special.Paint(canvas, scenery.style, paths, scenery.seed);
        PaintPatches(paved: true);
        water.Paint(canvas, area);
        foreach (var bridge in scenery.bridges) Bridges.Paint(canvas, bridge, random);
        if (scenery.halls.Length > 0) Earth.Paint(canvas, area, scenery, random);
        Light.Paint(canvas, area, scenery.style, plants);

        // fields below the roads, paving on top of them
        void PaintPatches(bool paved)
        {
            foreach (var patch in scenery.patches)
                if ((patch.kind == MapScenery.PatchKind.Cobbles) == paved) Patches.Paint(canvas, patch, scenery.style, random);
        }
    }
}
