using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;

namespace VL2.Views;

/// <summary>
/// Paints a fold of land, such as a hill. It looks like the land of battles, but from a lower angle, so that it has a visible ridge.
/// </summary>
/// <param name="isPlain">Whether to fill the ground with a plain colour, which is faster than painting it.</param>
/// <param name="isPresent">Returns whether a thing is present. Only then are its yard, shadow and light painted on the ground.</param>
internal sealed class HillPainter(SeasonLand land, bool isPlain, Func<VillagePlan.Thing, bool> isPresent)
{
    private const float LampReach = 150;

    /// <summary>Lamps are lit if the light is darker than this.</summary>
    private const float Evening = 0.8f;

    /// <summary>The size of a tree's shadow, relative to that on the lands of battles.</summary>
    private const float Shade = 0.45f;

    private static readonly Color dusk = Color.Parse("#2f4156"), lamp = Color.Parse("#ffd27a");

    private readonly GroundStyle style = land.ground;

    /// <param name="size">The size of the whole picture. Positions in the fold are relative to it.</param>
    public void Paint(SKCanvas canvas, Vector2 size, VillagePlan.LandFold fold)
    {
        var zoom = fold.zoom * size.y / PlayerVillage.ReferenceHeight;
        var whole = size / zoom;
        using var shape = VillageBackdrop.FindBelow(fold.ridge, whole);
        canvas.Save();
        canvas.Scale(zoom);
        using var ridge = SmoothLine.Through([.. fold.ridge.Select(point => point * whole)], closed: false);
        PaintShade(canvas, ridge);
        canvas.ClipPath(shape, antialias: true);
        var area = new SKRect(0, shape.Bounds.Top, whole.x, whole.y);
        if (isPlain) canvas.DrawColor(style.ground.ToSkia());
        else PaintGround(canvas, area, whole, fold);
        if (style.light != Color.white) canvas.DrawColor(style.light.ToSkia(), SKBlendMode.Modulate);
        if (style.light.g < Evening) PaintLamps(canvas, whole, fold);
        PaintHaze(canvas, area, fold);
        PaintSoftly(canvas, ridge, VillageBackdrop.Brighten(style.ground * style.light, 0.6f), 34, 0.55f);
        canvas.Restore();
    }

    /// <summary>Paints the light from houses, and from the season's things, such as lanterns.</summary>
    private void PaintLamps(SKCanvas canvas, Vector2 whole, VillagePlan.LandFold fold)
    {
        using var shader = SKShader.CreateRadialGradient(default, 1, [lamp.ToSkia(0.75f), lamp.ToSkia(0.3f), lamp.ToSkia(0)], [0, 0.4f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        foreach (var thing in fold.things)
        {
            if (thing is { isHouse: false, isSeasonal: false } || !isPresent(thing)) continue;
            var (position, reach) = (whole * thing.place, LampReach * VillagePlan.FindScale(thing.y) / fold.zoom);
            canvas.Save();
            canvas.Translate(position.x, position.y);
            canvas.Scale(reach, reach * GroundCoordinates.Tilt);
            canvas.DrawCircle(0, 0, 1, paint);
            canvas.Restore();
        }
    }

    private void PaintGround(SKCanvas canvas, SKRect area, Vector2 whole, VillagePlan.LandFold fold)
    {
        var random = new Random(fold.seed);
        Soil.Paint(canvas, area, style, random);
        foreach (var (kind, edge) in fold.patches)
        {
            Vector2[] points = [.. edge.Select(point => GroundCoordinates.ToWorld((point * whole).ToSkia()))];
            Patches.Paint(canvas, new() { kind = kind, points = points }, style, random);
        }
        VillageRoads.Paint(canvas, whole, fold, fold.things.Where(thing => thing.isHouse && isPresent(thing)), style, random);
        SoftShapePainter.Paint(canvas, area, SKBlendMode.Modulate, light =>
        {
            light.Clear(SKColors.White);
            Light.PaintShade(light, style, from thing in fold.things
                                           where thing.isTree && isPresent(thing)
                                           select ((whole * thing.place).ToSkia(), Shade * VillagePlan.FindScale(thing.y) / fold.zoom));
        });
    }

    /// <summary>Paints a shadow along the ridge, on the land behind it.</summary>
    private void PaintShade(SKCanvas canvas, SKPath ridge) => PaintSoftly(canvas, ridge, Color.Lerp(style.mark, dusk, 0.5f), 76, 0.45f);

    /// <summary>Paints a soft line with translucent strokes of increasing width, which is faster than a blur.</summary>
    private static void PaintSoftly(SKCanvas canvas, SKPath line, Color color, float width, float alpha)
    {
        const int Strokes = 12;
        for (var i = 1; i <= Strokes; i++)
        {
            using var pen = HandDrawing.Pen(color, width * i / Strokes, 1 - MathF.Pow(1 - alpha, 1f / Strokes));
            canvas.DrawPath(line, pen);
        }
    }

    private void PaintHaze(SKCanvas canvas, SKRect area, VillagePlan.LandFold fold)
    {
        if (fold.haze <= 0) return;
        var haze = VillageBackdrop.Brighten(land.sky, 0.35f);
        using var shader = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Top + area.Height * 0.25f),
            [haze.ToSkia(fold.haze), haze.ToSkia(fold.haze * 0.35f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
    }
}
