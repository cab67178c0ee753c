using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>Raised land: the light falls on its top, and a cliff shows at its lower edge.</summary>
internal static class Hills
{
    public static void Paint(SKCanvas canvas, MapScenery.Hill hill, GroundStyle style, Random random)
    {
        using var top = GroundFrame.ToPath(hill);
        using var paint = new SKPaint { IsAntialias = true };
        PaintShadow(canvas, top, hill.height);
        PaintCliff(canvas, top, hill.height, style, random);
        canvas.Save();
        canvas.ClipPath(top, antialias: true);
        var bounds = top.Bounds;
        paint.Shader = SKShader.CreateLinearGradient(new(bounds.Left, bounds.Top), new(bounds.Right, bounds.Bottom),
            [Color.Lerp(style.ground, Color.white, 0.28f).ToSkia(), style.ground.ToSkia()], SKShaderTileMode.Clamp);
        canvas.DrawPath(top, paint);
        Soil.Sprinkle(canvas, top, style, random);
        canvas.Restore();
        using var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 7, StrokeJoin = SKStrokeJoin.Round, Color = Color.Lerp(style.ground, Color.white, 0.5f).ToSkia(0.9f) };
        canvas.DrawPath(top, rim);
        paint.Shader.Dispose();
    }

    /// <summary>Earth heaped up against the cliff, with a few logs as steps.</summary>
    public static void PaintRamp(SKCanvas canvas, MapScenery.Shape ramp, MapScenery.Hill hill, GroundStyle style)
    {
        using var top = GroundFrame.ToPath(hill);
        using var slope = FindFootprint(top, hill.height + 14);
        using var area = GroundFrame.ToPath(ramp);
        slope.Op(top, SKPathOp.Difference, slope);
        if (!slope.Op(area, SKPathOp.Intersect, slope) || slope.IsEmpty) return;
        var bounds = slope.Bounds;
        using var light = SKShader.CreateLinearGradient(new(0, bounds.Top), new(0, bounds.Bottom),
            [Color.Lerp(style.path, style.ground, 0.3f).ToSkia(), Color.Lerp(style.path, style.pathEdge, 0.5f).ToSkia(), style.ground.ToSkia()], [0, 0.75f, 1], SKShaderTileMode.Clamp);
        using var earth = new SKPaint { IsAntialias = true, Shader = light };
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round, Color = style.pathEdge.ToSkia(0.8f) };
        canvas.Save();
        canvas.ClipPath(slope, antialias: true);
        canvas.DrawRect(bounds, earth);
        for (var y = bounds.Top + 14; y < bounds.Bottom - 10; y += 17) canvas.DrawLine(bounds.Left + 12, y, bounds.Right - 12, y, pen);
        canvas.Restore();
    }

    /// <summary>The top with the cliff below it.</summary>
    public static SKPath FindFootprint(SKPath top, float height)
    {
        var footprint = new SKPath(top);
        for (var step = 0f; step <= height; step += 8)
        {
            using var layer = new SKPath(top);
            layer.Transform(SKMatrix.CreateTranslation(0, step));
            footprint.Op(layer, SKPathOp.Union, footprint);
        }
        return footprint;
    }

    private static void PaintShadow(SKCanvas canvas, SKPath top, float height)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14);
        using var shadow = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = new(0x2b, 0x20, 0x12, 0x66) };
        canvas.Save();
        canvas.Translate(height * 0.35f, height * 1.25f);
        canvas.DrawPath(top, shadow);
        canvas.Restore();
    }

    private static void PaintCliff(SKCanvas canvas, SKPath top, float height, GroundStyle style, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var cliff = FindFootprint(top, height);
        paint.Color = style.rock.ToSkia();
        canvas.DrawPath(cliff, paint);
        canvas.Save();
        canvas.ClipPath(cliff, antialias: true);
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        var bounds = cliff.Bounds;
        for (var x = bounds.Left; x < bounds.Right; x += 16 + random.Next(22))
        {
            (pen.Color, pen.StrokeWidth) = (Color.Lerp(style.rock, Color.black, 0.3f).ToSkia(0.7f), 5 + random.Next(6));
            canvas.DrawLine(x, bounds.Top, x + random.Next(-10, 10), bounds.Bottom, pen);
        }
        canvas.Restore();
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 5, StrokeJoin = SKStrokeJoin.Round, Color = new(0x3d, 0x2a, 0x1e, 0xb0) };
        canvas.DrawPath(cliff, edge);
    }
}
