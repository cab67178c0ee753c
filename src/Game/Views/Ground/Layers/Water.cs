using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>Lakes, rivers and the shallow places where they can be crossed.</summary>
internal static class Water
{
    public static void Paint(SKCanvas canvas, MapScenery scenery, Random random)
    {
        if (scenery.water.Length == 0) return;
        using var water = Join(scenery.water);
        var style = scenery.style;
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round };
        using var fill = new SKPaint { IsAntialias = true };

        Ring(Color.Lerp(style.shore, style.pathEdge, 0.6f).ToSkia(0.55f), 78);
        Ring(style.shore.ToSkia(), 58);
        Ring(Color.Lerp(style.shore, style.water, 0.45f).ToSkia(), 18);
        canvas.Save();
        canvas.ClipPath(water, antialias: true);
        fill.Color = style.deepWater.ToSkia();
        canvas.DrawPath(water, fill);
        // from the shore inwards, each band a little deeper
        for (var step = 0; step < 4; step++) Ring(Color.Lerp(style.deepWater, style.water, (step + 1) * 0.25f).ToSkia(), 210 - step * 45);
        Ring(Color.Lerp(style.water, Color.white, 0.45f).ToSkia(0.85f), 26);
        Ring(Color.Lerp(style.water, Color.white, 0.12f).ToSkia(), 16);
        PaintRipples(canvas, water, style, random);
        canvas.Restore();
        foreach (var ford in scenery.fords) PaintFord(canvas, ford, water, style, random);

        void Ring(SKColor color, float width)
        {
            (pen.Color, pen.StrokeWidth) = (color, width);
            canvas.DrawPath(water, pen);
        }
    }

    /// <summary>All waters as one area, so that a river flows into its lake without a line between them.</summary>
    public static SKPath Join(IEnumerable<MapScenery.Shape> shapes)
    {
        var joined = new SKPath();
        foreach (var shape in shapes)
        {
            using var path = GroundFrame.ToPath(shape);
            using var before = joined;
            joined = before.Op(path, SKPathOp.Union) ?? new SKPath(path);
        }
        return joined;
    }

    private static void PaintRipples(SKCanvas canvas, SKPath water, GroundStyle style, Random random)
    {
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round, Color = Color.Lerp(style.water, Color.white, 0.55f).ToSkia(0.6f) };
        var bounds = water.Bounds;
        for (var i = 0; i < bounds.Width * bounds.Height / 14000; i++)
        {
            var (x, y) = (bounds.Left + random.NextSingle() * bounds.Width, bounds.Top + random.NextSingle() * bounds.Height);
            var length = 16 + 34 * random.NextSingle();
            using var drawn = new SKPathBuilder();
            drawn.MoveTo(x, y);
            drawn.RQuadTo(length / 2, -length / 5, length, 0);
            using var ripple = drawn.Detach();
            if (water.Contains(x, y) && water.Contains(x + length, y)) canvas.DrawPath(ripple, pen);
        }
    }

    /// <summary>Sand shimmers through the water, with flat stones to step on.</summary>
    private static void PaintFord(SKCanvas canvas, MapScenery.Shape ford, SKPath water, GroundStyle style, Random random)
    {
        using var area = GroundFrame.ToPath(ford);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 16);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = Color.Lerp(style.water, style.shore, 0.45f).ToSkia() };
        canvas.Save();
        canvas.ClipPath(water, antialias: true);
        canvas.DrawPath(area, paint);
        paint.MaskFilter = null;
        var bounds = area.Bounds;
        for (var y = bounds.Top + 30; y < bounds.Bottom - 20; y += 44)
            for (var x = bounds.Left + 20; x < bounds.Right; x += 46)
            {
                var (atX, atY, size) = (x + random.Next(-14, 14), y + random.Next(-10, 10), 9 + 9 * random.NextSingle());
                if (!area.Contains(atX, atY)) continue;
                paint.Color = style.deepWater.ToSkia(0.5f);
                canvas.DrawOval(atX + 2, atY + 5, size * 1.25f, size * 0.75f, paint);
                paint.Color = Color.Lerp(style.rock, Color.white, 0.2f).ToSkia();
                canvas.DrawOval(atX, atY, size * 1.15f, size * 0.65f, paint);
            }
        canvas.Restore();
    }
}
