/*
 * Paints the water of a map and its shore around one roughened outline, which is made once per
 * instance, so that banks, foam, ripples and fords agree on where the water is. The instance owns
 * that path until Dispose. PaintShore draws bands on both sides of the outline, and Paint covers
 * their inner halves only if it runs afterwards. Both take numbers from the Random that already
 * shaped the outline, so the order of the calls also changes the details.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>The lakes, rivers and fords of a map. On frozen land, ice covers all of them.</summary>
internal sealed class Water(MapScenery scenery, Random random) : IDisposable
{
    private const float BankHeight = 14;

    private readonly GroundStyle style = scenery.style;
    /// <summary>
    /// A field initializer can't call instance methods, so FindArea is static and gets the
    /// constructor's parameters.
    /// </summary>
    private readonly SKPath water = FindArea(scenery, random);

    public void Dispose() => water.Dispose();

    public void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.ClipPath(water, antialias: true);
        PaintBank(canvas);
        // The second clip is the same outline, 14 lower, and only the overlap of both gets water.
        // A lake from 100 to 300 shows its bank from 100 to 114 and water from 114 to 300.
        canvas.Translate(0, BankHeight);
        canvas.ClipPath(water, antialias: true);
        PaintDepths(canvas, new(area.Left, area.Top - BankHeight, area.Right, area.Bottom)); // or a sea would get a bank at the picture's upper edge
        if (style.frozen) Ice.Paint(canvas, water.Bounds, random);
        else
        {
            PaintWaves(canvas);
            PaintRipples(canvas);
        }
        canvas.Restore();
        // The shift and both clips are gone here, so each ford sets its own.
        foreach (var ford in scenery.fords)
            if (style.frozen) PaintRink(canvas, ford);
            else PaintFord(canvas, ford);
    }

    /// <summary>Paints damp ground, and on it a strip of sand or ice of varying width.</summary>
    public void PaintShore(SKCanvas canvas)
    {
        if (scenery.water.Length == 0) return; // without water, the pen would draw a dot in the middle of the land
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14);
        using var damp = HandDrawing.Pen(Color.Lerp(style.shore, style.pathEdge, 0.75f), 84, 0.5f);
        damp.MaskFilter = blur;
        canvas.DrawPath(water, damp);
        using var band = HandDrawing.Pen(Color.white, 50);
        using var even = band.GetFillPath(water);
        using var shore = HandDrawing.Roughen(even, 42, 11, random.Next());
        using var edge = HandDrawing.Fill(Color.Lerp(style.shore, style.pathEdge, 0.5f));
        using var sand = HandDrawing.Fill(style.shore);
        canvas.Save();
        // The darker copy lies 1 to the right and 5 lower, so the sand on top leaves only a thin
        // rim of it visible.
        canvas.Translate(1, 5);
        canvas.DrawPath(shore, edge);
        canvas.Restore();
        canvas.DrawPath(shore, sand);
    }

    /// <summary>
    /// Fills the water's area with the colour of its bank. The water is then painted a bit lower, so that the bank stays visible only at the upper
    /// edge.
    /// </summary>
    private void PaintBank(SKCanvas canvas)
        => canvas.DrawColor(Color.Lerp(style.pathEdge, style.deepWater, 0.3f).ToSkia());

    private void PaintDepths(SKCanvas canvas, SKRect area) => SoftShapePainter.Paint(canvas, area, SKBlendMode.SrcOver, soft =>
    {
        soft.Clear(style.deepWater.ToSkia());
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 22);
        using var shallow = HandDrawing.Pen(style.water, 120);
        using var clear = HandDrawing.Pen(Color.Lerp(style.water, style.shore, 0.35f), 40, 0.6f);
        shallow.MaskFilter = blur;
        clear.MaskFilter = blur;
        // The wide pen reaches 60 into the water and the narrow one 20, so the colour grows
        // lighter in steps towards the shore, and the blur hides the steps. The opposite order
        // would bury the lightest strip.
        soft.DrawPath(water, shallow);
        soft.DrawPath(water, clear);
    });

    /// <summary>Paints white foam along the shore, and a line of small waves next to it.</summary>
    private void PaintWaves(SKCanvas canvas)
    {
        using var foam = HandDrawing.Pen(Color.Lerp(style.water, Color.white, 0.65f), 7, 0.8f);
        // The canvas is still 14 lower here, so foam along a lower bank falls outside the first
        // clip, and it shows mainly at the upper banks.
        canvas.DrawPath(water, foam);
        using var band = HandDrawing.Pen(Color.white, 34);
        using var bank = band.GetFillPath(water);
        // What remains is the water more than 17 from the outline. A river narrower than 34 has
        // none, and so gets no line of waves.
        using var inside = water.Op(bank, SKPathOp.Difference);
        using var gaps = SKPathEffect.CreateDash([90, 50, 36, 130, 150, 80], 0);
        using var wave = HandDrawing.Pen(Color.Lerp(style.water, Color.white, 0.5f), 4.5f, 0.7f);
        wave.PathEffect = gaps;
        if (inside != null) canvas.DrawPath(inside, wave);
    }

    private static SKPath FindArea(MapScenery scenery, Random random)
    {
        using var even = GroundCoordinates.Join(scenery.water, except: scenery.isles);
        return HandDrawing.Roughen(even, 70, 9, random.Next());
    }

    private void PaintRipples(SKCanvas canvas)
    {
        using var pen = HandDrawing.Pen(Color.Lerp(style.water, Color.white, 0.55f), 5, 0.6f);
        var bounds = water.Bounds;
        for (var i = 0; i < bounds.Width * bounds.Height / 14000; i++)
        {
            var (x, y) = (bounds.Left + random.NextSingle() * bounds.Width, bounds.Top + random.NextSingle() * bounds.Height);
            var length = 16 + 34 * random.NextSingle();
            using var path = new SKPathBuilder();
            path.MoveTo(x, y);
            path.RQuadTo(length / 2, -length / 5, length, 0);
            using var ripple = path.Detach();
            // Attempts are spread over the bounding box, so a winding river keeps fewer ripples
            // than a round lake. Both ends must be in the water; the clip cuts off what crosses
            // land between them.
            if (water.Contains(x, y) && water.Contains(x + length, y)) canvas.DrawPath(ripple, pen);
        }
    }

    /// <summary>Paints a ford in winter: ice that is polished by many feet, with the traces of skates. It blends into the ice around it.</summary>
    private void PaintRink(SKCanvas canvas, MapScenery.Shape rink)
    {
        using var area = GroundCoordinates.ToPath(rink);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 34);
        using var polish = HandDrawing.Fill(Color.Lerp(style.water, Color.white, 0.3f), 0.6f);
        using var shade = HandDrawing.Pen(style.deepWater, 3.5f, 0.55f);
        using var line = HandDrawing.Pen(Color.white, 3, 0.85f);
        polish.MaskFilter = blur;
        canvas.Save();
        canvas.ClipPath(water, antialias: true);
        // The same two clips as in Paint keep the polish and the traces off the bank.
        canvas.Translate(0, BankHeight);
        canvas.ClipPath(water, antialias: true);
        canvas.DrawPath(area, polish);
        var bounds = area.Bounds;
        for (var i = 0; i < bounds.Width * bounds.Height / 9000; i++)
        {
            var position = new SKPoint(bounds.Left + random.NextSingle() * bounds.Width, bounds.Top + random.NextSingle() * bounds.Height);
            using var trace = Glide(position);
            // Only the start has to be on the rink; a trace may run out onto the ice around it.
            if (!area.Contains(position.X, position.Y)) continue;
            canvas.DrawPath(trace, shade);
            canvas.Translate(0, -2);
            canvas.DrawPath(trace, line);
            canvas.Translate(0, 2);
        }
        canvas.Restore();
    }

    /// <summary>The trace of a skate, made of one to three curves.</summary>
    private SKPath Glide(SKPoint from)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(from);
        var angle = random.NextSingle() * MathF.Tau;
        for (var bow = random.Next(1, 4); bow > 0; bow--)
        {
            var (x, y) = (MathF.Cos(angle), MathF.Sin(angle) * GroundCoordinates.Tilt);
            var (length, bend) = (50 + random.Next(60), random.Next(-26, 27));
            // The control point lies halfway, moved sideways by the bend. At angle 0 with length
            // 80 and bend 20, it is at (40, 20) and the curve ends at (80, 0).
            path.RQuadTo(x * length / 2 - y * bend, y * length / 2 + x * bend, x * length, y * length);
            // The direction turns by at most half a radian, so the next curve carries on without a
            // sharp corner.
            angle += random.NextSingle() - 0.5f;
        }
        return path.Detach();
    }

    /// <summary>Paints a ford: sand below shallow water, with flat stepping stones.</summary>
    private void PaintFord(SKCanvas canvas, MapScenery.Shape ford)
    {
        using var straight = GroundCoordinates.ToPath(ford);
        using var area = HandDrawing.Roughen(straight, 60, 22, random.Next());
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 20);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = Color.Lerp(style.water, style.shore, 0.45f).ToSkia() };
        canvas.Save();
        // Only the unshifted outline clips here, so the sand also covers the strip of bank at the
        // upper edge.
        canvas.ClipPath(water, antialias: true);
        canvas.DrawPath(area, paint);
        // The stones reuse this paint and need sharp edges.
        paint.MaskFilter = null;
        var bounds = area.Bounds;
        for (var y = bounds.Top + 30; y < bounds.Bottom - 20; y += 44)
            for (var x = bounds.Left + 20; x < bounds.Right; x += 46)
            {
                // The shift of up to 14 sideways and 10 up or down hides the grid of 46 by 44.
                var (atX, atY, size) = (x + random.Next(-14, 14), y + random.Next(-10, 10), 9 + 9 * random.NextSingle());
                if (!area.Contains(atX, atY)) continue;
                paint.Color = style.deepWater.ToSkia(0.5f);
                canvas.DrawOval(atX + 2, atY + 5, size * 1.25f, size * 0.75f, paint);
                paint.Color = Color.Lerp(style.rock, Color.white, 0.35f).ToSkia();
                canvas.DrawOval(atX, atY, size * 1.15f, size * 0.65f, paint);
            }
        canvas.Restore();
    }
}
