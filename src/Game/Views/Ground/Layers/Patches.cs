using KX;
using SkiaSharp;
using static VL2.Views.Ground.MapScenery;

namespace VL2.Views.Ground.Layers;

/// <summary>Areas of another ground: fields, flowers, paving.</summary>
internal static class Patches
{
    private static readonly Color wheat = Color.Parse("#e6c155");
    private static readonly Color cabbage = Color.Parse("#7fae5a");
    private static readonly Color earth = Color.Parse("#a97c50");
    private static readonly Color cobble = Color.Parse("#c4b6a2");
    private static readonly Color ice = Color.Parse("#c4e6f2");
    private static readonly Color[] petals = [Color.Parse("#fff6e4"), Color.Parse("#f4c6dc"), Color.Parse("#f2d14f"), Color.Parse("#c9a7e8")];

    public static void Paint(SKCanvas canvas, Patch patch, GroundStyle style, Random random)
    {
        using var area = GroundFrame.ToPath(patch);
        canvas.Save();
        switch (patch.kind)
        {
            case PatchKind.Flowers:
                PaintFlowers(canvas, area, random);
                break;
            case PatchKind.Wheat:
                PaintField(canvas, area, Color.Lerp(earth, wheat, 0.45f), wheat, style);
                break;
            case PatchKind.Cabbage:
                PaintField(canvas, area, earth, cabbage, style);
                break;
            case PatchKind.Cobbles:
                PaintCobbles(canvas, area, style, random);
                break;
            case PatchKind.Ice:
                PaintFlat(canvas, area, ice, style);
                break;
            case PatchKind.Earth:
                PaintFlat(canvas, area, earth, style);
                break;
        }
        canvas.Restore();
    }

    private static void PaintFlat(SKCanvas canvas, SKPath area, Color color, GroundStyle style)
    {
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 16, StrokeJoin = SKStrokeJoin.Round, Color = style.pathEdge.ToSkia(0.45f) };
        using var fill = new SKPaint { IsAntialias = true, Color = color.ToSkia() };
        canvas.DrawPath(area, pen);
        canvas.DrawPath(area, fill);
    }

    /// <summary>Rows that run with the longer side.</summary>
    private static void PaintField(SKCanvas canvas, SKPath area, Color soil, Color crop, GroundStyle style)
    {
        PaintFlat(canvas, area, soil, style);
        canvas.ClipPath(area, antialias: true);
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 15, StrokeCap = SKStrokeCap.Round };
        using var dashes = SKPathEffect.CreateDash([2, 22], 0);
        var bounds = area.Bounds;
        for (var y = bounds.Top - bounds.Width * 0.2f; y < bounds.Bottom + 20; y += 25)
        {
            (pen.Color, pen.PathEffect) = (crop.ToSkia(), crop == wheat ? null : dashes);
            canvas.DrawLine(bounds.Left, y + bounds.Width * 0.2f, bounds.Right, y, pen);
            (pen.Color, pen.StrokeWidth) = (Color.Lerp(crop, Color.white, 0.35f).ToSkia(0.7f), 5);
            canvas.DrawLine(bounds.Left, y - 4 + bounds.Width * 0.2f, bounds.Right, y - 4, pen);
            pen.StrokeWidth = 15;
        }
    }

    private static void PaintCobbles(SKCanvas canvas, SKPath area, GroundStyle style, Random random)
    {
        PaintFlat(canvas, area, Color.Lerp(cobble, Color.black, 0.25f), style);
        canvas.ClipPath(area, antialias: true);
        using var paint = new SKPaint { IsAntialias = true };
        var (bounds, row) = (area.Bounds, 0);
        for (var y = bounds.Top; y < bounds.Bottom + 12; y += 19, row++)
            for (var x = bounds.Left + row % 2 * 15; x < bounds.Right + 15; x += 30)
            {
                paint.Color = Color.Lerp(cobble, Color.white, random.NextSingle() * 0.3f).ToSkia();
                canvas.DrawRoundRect(x - 13 + random.Next(-1, 2), y - 7, 26, 15, 7, 7, paint);
            }
    }

    private static void PaintFlowers(SKCanvas canvas, SKPath area, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var bounds = area.Bounds;
        for (var i = 0; i < bounds.Width * bounds.Height / 900; i++)
        {
            var (x, y) = (bounds.Left + random.NextSingle() * bounds.Width, bounds.Top + random.NextSingle() * bounds.Height);
            if (!area.Contains(x, y)) continue;
            var size = 4 + 4 * random.NextSingle();
            paint.Color = new(0x4c, 0x7f, 0x37, 0x90);
            canvas.DrawOval(x + 1, y + size, size * 1.3f, size * 0.7f, paint);
            paint.Color = petals[random.Next(petals.Length)].ToSkia();
            canvas.DrawOval(x, y, size, size * 0.85f, paint);
        }
    }
}
