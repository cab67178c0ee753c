/*
 * Covers an area of land with ground, from back to front: a base colour with large soft patches at
 * low resolution, then blots and small marks straight on the canvas. Each pass places more shapes
 * the larger the area is. The passes share one Random, so a call added or removed in one changes
 * the numbers that the later ones get. Anywhere also serves SpecialGround, which scatters clods,
 * puddles and ferns with it.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>The ground itself, as if painted with a broad brush: large soft patches, blots on them, and groups of small strokes.</summary>
internal static class Soil
{
    /// <summary>The area of land for each patch, each blot and each possible tuft.</summary>
    private const int PatchArea = 76000, BlotArea = 149000, TuftArea = 7600;

    public static void Paint(SKCanvas canvas, SKRect area, GroundStyle style, Random random)
    {
        // The counts below round up: 1000 by 760 gives 760000, so 10 patches, 6 blots and 100
        // possible tufts. The tones take turns by index, so style.tones must not be empty.
        var size = area.Width * area.Height;
        // Src replaces what the canvas already shows in this area, so layers that should stay
        // visible have to be painted later.
        SoftShapePainter.Paint(canvas, area, SKBlendMode.Src, soft =>
        {
            soft.Clear(style.ground.ToSkia());
            for (var i = 0; i < size / PatchArea; i++) PaintPatch(soft, area, style.tones[i % style.tones.Length], random);
        });
        for (var i = 0; i < size / BlotArea; i++) PaintBlot(canvas, area, style.tones[i % style.tones.Length], random);
        for (var i = 0; i < size / TuftArea; i++)
        {
            // The position is taken before the noise test, so a rejected tuft also uses up two
            // random numbers.
            var at = Anywhere(area, random);
            // in groups, so that there are calm areas between the groups
            if (Noise.At(at.X / 190, at.Y / 110) > 0.56f) PaintMark(canvas, style, at, random);
        }
    }

    public static SKPoint Anywhere(SKRect area, Random random)
        => new(area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);

    /// <summary>Paints a soft patch of this tone at a random position.</summary>
    private static void PaintPatch(SKCanvas canvas, SKRect area, Color tone, Random random)
    {
        var center = Anywhere(area, random);
        var radius = 180 + 330 * random.NextSingle();
        canvas.Save();
        canvas.Translate(center.X, center.Y);
        canvas.RotateDegrees(random.Next(-14, 14));
        // The circle is flattened first and then turned, because the last transformation reaches
        // the points first. In the opposite order, turning a circle would change nothing.
        canvas.Scale(1, GroundCoordinates.Tilt);
        using var shader = SKShader.CreateRadialGradient(default, radius, [tone.ToSkia(0.85f), tone.ToSkia(0.6f), tone.ToSkia(0)], [0, 0.55f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawCircle(0, 0, radius, paint);
        canvas.Restore();
    }

    /// <summary>Paints a blot: a single stroke of thin paint with a visible edge.</summary>
    private static void PaintBlot(SKCanvas canvas, SKRect area, Color tone, Random random)
    {
        using var path = new SKPathBuilder();
        HandDrawing.AddBlot(path, Anywhere(area, random), 60 + 110 * random.NextSingle(), random);
        using var blot = path.Detach();
        using var fill = HandDrawing.Fill(tone, 0.28f);
        canvas.DrawPath(blot, fill);
    }

    private static void PaintMark(SKCanvas canvas, GroundStyle style, SKPoint at, Random random)
    {
        var size = 0.7f + 0.7f * random.NextSingle();
        using var pen = HandDrawing.Pen(style.mark, 4.5f * size, 0.3f + 0.35f * random.NextSingle());
        using var path = new SKPathBuilder();
        switch (style.marks)
        {
            case GroundStyle.Marks.Grass:
                for (var blade = -1; blade <= 1; blade++)
                {
                    // At size 1, the right blade starts 7 beside the middle and ends 14 beside it,
                    // 13 up; the middle blade rises 19.
                    path.MoveTo(at.X + blade * 7 * size, at.Y);
                    path.RQuadTo(0, -8 * size, blade * 7 * size, -(blade == 0 ? 19 : 13) * size);
                }
                break;
            case GroundStyle.Marks.Ripples:
                path.MoveTo(at);
                path.RQuadTo(22 * size, -11 * size, 44 * size, 0);
                path.RQuadTo(20 * size, 9 * size, 40 * size, -2 * size);
                break;
            case GroundStyle.Marks.Drifts:
                path.MoveTo(at);
                path.RQuadTo(30 * size, -18 * size, 70 * size, -4 * size);
                break;
            case GroundStyle.Marks.Leaves:
                for (var leaf = 0; leaf < 3; leaf++)
                {
                    path.MoveTo(at.X + random.Next(-30, 30) * size, at.Y + random.Next(-16, 16) * size);
                    path.RLineTo(6 * size, -3 * size);
                }
                break;
        }
        using var mark = path.Detach();
        canvas.DrawPath(mark, pen);
    }
}
