/*
 * Draws hills as a flat top outline plus the same outline swept downwards, which gives the cliff.
 * Paint works from back to front: shadow, cliff, top, then the clumps and stones along the rim.
 * PaintRamp rebuilds the same outline later and lays a strip of earth over the cliff, so it has to
 * run after Paint for that hill. FindFootprint, PaintCliff and PaintRim take plain paths, so that
 * other raised land can use them too.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>Raised land with a lit top, and a cliff at its lower edge.</summary>
internal static class Hills
{
    public static void Paint(SKCanvas canvas, MapScenery.Hill hill, GroundStyle style, Random random)
    {
        using var top = FindTop(hill);
        using var cliff = FindFootprint(top, hill.height);
        canvas.Save();
        // The cliff path contains the top as well, so the top is cut out here; shadow and rocks
        // would otherwise cover it. The clip must end before the rim is painted, because its
        // clumps lie across the edge.
        canvas.ClipPath(top, SKClipOperation.Difference, antialias: true);
        PaintShadow(canvas, top, hill.height);
        PaintCliff(canvas, cliff, top, hill.height, style, random);
        canvas.Restore();
        PaintTop(canvas, top, style);
        PaintRim(canvas, top, hill.height, style, random);
    }

    /// <summary>Paints a ramp of earth against the cliff, with a few logs as steps.</summary>
    public static void PaintRamp(SKCanvas canvas, MapScenery.Shape ramp, MapScenery.Hill hill, GroundStyle style, Random random)
    {
        using var top = FindTop(hill);
        // The extra 14 lets the ramp reach out beyond the foot of the cliff.
        using var slope = FindFootprint(top, hill.height + 14);
        using var even = GroundCoordinates.ToPath(ramp);
        using var area = HandDrawing.Roughen(even, 26, 7, random.Next());
        slope.Op(top, SKPathOp.Difference, slope);
        // Nothing is left if the ramp does not touch the cliff. The seed for the rough edge has
        // been drawn by then, so random has advanced even when nothing is painted.
        if (!slope.Op(area, SKPathOp.Intersect, slope) || slope.IsEmpty) return;
        var bounds = slope.Bounds;
        using var light = SKShader.CreateLinearGradient(new(0, bounds.Top), new(0, bounds.Bottom),
            [style.path.ToSkia(), Color.Lerp(style.path, style.pathEdge, 0.45f).ToSkia()], SKShaderTileMode.Clamp);
        using var earth = new SKPaint { IsAntialias = true, Shader = light };
        using var edge = HandDrawing.Pen(style.pathEdge, 9, 0.7f);
        using var shade = HandDrawing.Pen(style.pathEdge, 7, 0.85f);
        using var log = HandDrawing.Pen(Color.Lerp(style.path, Color.white, 0.3f), 6);
        // The earth covers the inner half of this stroke, so about 4.5 of its width remains
        // visible as a border.
        canvas.DrawPath(slope, edge);
        canvas.DrawPath(slope, earth);
        // The logs keep a distance from both ends of the slope. If it is 64 high, they lie at 12,
        // 29 and 46 below its top, since 63 is past the limit of 56.
        for (var y = bounds.Top + 12; y < bounds.Bottom - 8; y += 17)
        {
            var from = new SKPoint(bounds.Left + 14 + random.Next(16), y);
            var to = new SKPoint(bounds.Right - 14 - random.Next(16), y + random.Next(-2, 3));
            canvas.DrawLine(from.X + 1, from.Y + 3, to.X + 1, to.Y + 3, shade);
            canvas.DrawLine(from, to, log);
        }
    }

    /// <summary>The area of a hill's top and the cliff below it.</summary>
    public static SKPath FindFootprint(SKPath top, float height)
    {
        var footprint = new SKPath(top);
        // Joins copies of the top that are moved down in steps of 8. The last step is the largest
        // multiple of 8 within the height: 78 gives ten copies, from 0 to 72. The given path stays
        // unchanged, and the caller must dispose the new one.
        for (var step = 0f; step <= height; step += 8)
        {
            using var layer = new SKPath(top);
            layer.Transform(SKMatrix.CreateTranslation(0, step));
            footprint.Op(layer, SKPathOp.Union, footprint);
        }
        return footprint;
    }

    /// <summary>
    /// The seed is fixed so that Paint and PaintRamp get the same outline for a hill. With a random
    /// seed, the ramp would not fit the edge of the cliff. The caller disposes the path.
    /// </summary>
    private static SKPath FindTop(MapScenery.Hill hill)
    {
        using var even = GroundCoordinates.ToPath(hill);
        return HandDrawing.Roughen(even, 48, 7, seed: 1);
    }

    /// <summary>
    /// Draws a soft rim around the top and a second shadow to the lower right, as the light comes
    /// from the upper left. The second one falls further than the cliff: at a height of 60 it moves
    /// 21 right and 75 down, while the cliff ends at 56.
    /// </summary>
    private static void PaintShadow(SKCanvas canvas, SKPath top, float height)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14);
        using var shadow = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = new(0x2b, 0x20, 0x12, 0x66) };
        canvas.DrawPath(top, shadow);
        canvas.Save();
        canvas.Translate(height * 0.35f, height * 1.25f);
        canvas.DrawPath(top, shadow);
        canvas.Restore();
    }

    /// <summary>Paints the cliff as a row of rocks with different brightness. Its lower half is in the shade.</summary>
    public static void PaintCliff(SKCanvas canvas, SKPath cliff, SKPath top, float height, GroundStyle style, Random random)
    {
        using var rock = HandDrawing.Fill(style.rock);
        using var crack = HandDrawing.Pen(Color.Lerp(style.rock, Color.black, 0.5f), 3.5f, 0.6f);
        canvas.Save();
        canvas.ClipPath(cliff, antialias: true);
        canvas.DrawPaint(rock);
        var bounds = cliff.Bounds;
        // The loop advances by the width of each rock, which is at least 22, so it always ends.
        for (var x = bounds.Left; x < bounds.Right;)
        {
            var (width, lean) = (22 + random.Next(38), random.Next(-9, 10));
            rock.Color = Color.Lerp(style.rock, random.Next(2) == 0 ? Color.white : Color.black, 0.22f * random.NextSingle()).ToSkia();
            canvas.DrawRect(x, bounds.Top, width, bounds.Height, rock);
            // About two of three joints get a crack. It leans by at most 9, less than the
            // narrowest rock, so the next rock does not paint over it.
            if (random.Next(3) > 0) canvas.DrawLine(x, bounds.Top, x + lean, bounds.Bottom, crack);
            x += width;
        }
        // Cutting out the footprint of half the height leaves only the lower part of the cliff for
        // the shade. Its border is roughened to look like a ledge.
        using var upper = FindFootprint(top, height * 0.5f);
        using var ledge = HandDrawing.Roughen(upper, 26, 6, random.Next());
        using var shade = HandDrawing.Fill(Color.Lerp(style.rock, new Color(0.2f, 0.17f, 0.25f), 0.65f), 0.5f);
        canvas.ClipPath(ledge, SKClipOperation.Difference, antialias: true);
        canvas.DrawPaint(shade);
        canvas.Restore();
        // Drawn after the restore, since the clip to the cliff would cut off the outer half of the
        // line.
        using var edge = HandDrawing.Pen(Color.Parse("#3d2a1e"), 5, 0.7f);
        canvas.DrawPath(cliff, edge);
    }

    /// <summary>Brightens the ground on the top of the hill, and paints a light line along its edge.</summary>
    private static void PaintTop(SKCanvas canvas, SKPath top, GroundStyle style)
    {
        var bounds = top.Bounds;
        using var light = SKShader.CreateLinearGradient(new(bounds.Left, bounds.Top), new(bounds.Right, bounds.Bottom),
            [SKColors.White.WithAlpha(0x48), SKColors.White.WithAlpha(0x14)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(top, paint);
        using var rim = HandDrawing.Pen(Color.Lerp(style.ground, Color.white, 0.4f), 6, 0.7f);
        canvas.DrawPath(top, rim);
    }

    /// <summary>Paints clumps of ground that hang over the edge of a cliff, and stones below the edge.</summary>
    public static void PaintRim(SKCanvas canvas, SKPath top, float height, GroundStyle style, Random random)
    {
        using var clumps = new SKPathBuilder();
        using var stones = new SKPathBuilder();
        using var measure = new SKPathMeasure(top);
        for (var at = 0f; at < measure.Length; at += 15 + random.Next(18))
        {
            // If the point 12 further down is still on the top, this is an upper or steep edge
            // without a visible cliff, and nothing hangs over it.
            if (!measure.GetPosition(at, out var position) || top.Contains(position.X, position.Y + 12)) continue;
            HandDrawing.AddBlot(clumps, new(position.X, position.Y + 2), 12 + random.Next(9), random);
            if (random.Next(3) == 0) HandDrawing.AddBlot(stones, new(position.X, position.Y + height + 2), 8 + random.Next(11), random);
        }
        HandDrawing.PaintRaised(canvas, stones, Color.Lerp(style.rock, Color.white, 0.15f), Color.Lerp(style.rock, Color.black, 0.45f));
        HandDrawing.PaintRaised(canvas, clumps, Color.Lerp(style.ground, Color.white, 0.16f), Color.Lerp(style.rock, Color.black, 0.45f));
    }
}
