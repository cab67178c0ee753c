/*
 * Paints one patch of land according to its kind. Paint turns the shape into a rough outline,
 * which the bed and the things on it share, so that both end at the same edge. Crops and cobbles
 * first get a sunken bed from PaintBed, while flowers stand directly on the ground. Fields places
 * the crops in sloping rows and draws them through a callback for each row. The order of the draws
 * from the shared Random determines the result.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;
using static VL2.Views.Ground.MapScenery;

namespace VL2.Views.Ground.Layers;

/// <summary>Paints fields, flowers and cobbles.</summary>
internal static class Patches
{
    private static readonly Color earth = Color.Parse("#b08658");
    private static readonly Color cobble = Color.Parse("#c4b6a2");
    private static readonly Color[] petals = [Color.Parse("#fff6e4"), Color.Parse("#f4c6dc"), Color.Parse("#f2d14f"), Color.Parse("#c9a7e8")];

    public static void Paint(SKCanvas canvas, Patch patch, GroundStyle style, Random random)
    {
        // This returns before random is used, so a hidden patch does not advance it.
        if (style.frozen && patch.kind != PatchKind.Cobbles) return; // the snow hides flowers and crops
        using var even = GroundCoordinates.ToPath(patch);
        using var area = HandDrawing.Roughen(even, 30, 4, random.Next());
        switch (patch.kind)
        {
            case PatchKind.Flowers:
                PaintFlowers(canvas, area, random);
                break;
            case PatchKind.Wheat:
                PaintBed(canvas, area, earth, style);
                Fields.PaintWheat(canvas, area, random);
                break;
            case PatchKind.Cabbage:
                PaintBed(canvas, area, earth, style);
                Fields.PaintCabbages(canvas, area, random);
                break;
            case PatchKind.Cobbles:
                PaintCobbles(canvas, area, style, random);
                break;
        }
    }

    /// <summary>Paints the ground of a patch, slightly lower than its surroundings, which cast a shadow on its upper edge.</summary>
    private static void PaintBed(SKCanvas canvas, SKPath area, Color color, GroundStyle style)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var verge = HandDrawing.Pen(style.pathEdge, 20, 0.4f);
        verge.MaskFilter = blur;
        using var shade = HandDrawing.Fill(Color.Lerp(color, Color.black, 0.22f));
        using var bed = HandDrawing.Fill(color);
        canvas.DrawPath(area, verge);
        // The whole area gets the shade first. The lighter bed is then moved 2 right and 6 down,
        // which leaves a dark strip along the upper and left edges.
        canvas.DrawPath(area, shade);
        canvas.Save();
        // The clip has to be set before the translation. Otherwise it would move along with the
        // bed, which would then stick out at the lower edge.
        canvas.ClipPath(area, antialias: true);
        canvas.Translate(2, 6);
        canvas.DrawPath(area, bed);
        canvas.Restore();
    }

    /// <summary>Paints rows of cobbles on a darker ground.</summary>
    private static void PaintCobbles(SKCanvas canvas, SKPath area, GroundStyle style, Random random)
    {
        PaintBed(canvas, area, Color.Lerp(cobble, Color.black, 0.28f), style);
        using var paint = HandDrawing.Fill(cobble);
        var (bounds, row) = (area.Bounds, 0);
        // Odd rows are shifted by 15, half the distance between cobbles, as in a brick wall. The
        // loops run past the bounds, and the test below drops what lies outside.
        for (var y = bounds.Top; y < bounds.Bottom + 12; y += 19, row++)
            for (var x = bounds.Left + row % 2 * 15; x < bounds.Right + 15; x += 30)
            {
                if (!area.Contains(x - 9, y) || !area.Contains(x + 9, y)) continue;
                paint.Color = Color.Lerp(cobble, Color.white, random.NextSingle() * 0.35f).ToSkia();
                // The random offsets are small enough to keep the joints open: a cobble ends at x
                // + 15 at most, and the next one starts at x + 16 or later.
                canvas.DrawRoundRect(x - 13 + random.Next(-1, 2), y - 7 + random.Next(-1, 2), 25 + random.Next(3), 15, 7, 7, paint);
            }
    }

    /// <summary>Paints the flowers, dense in the middle and sparse towards the edge.</summary>
    private static void PaintFlowers(SKCanvas canvas, SKPath area, Random random)
    {
        using var stem = HandDrawing.Fill(Color.Parse("#4c7f37"), 0.55f);
        using var petal = HandDrawing.Fill(Color.white);
        using var heart = HandDrawing.Fill(Color.Parse("#e9a93a"));
        var bounds = area.Bounds;
        // This counts attempts, not flowers: a patch with bounds of 330 by 100 gets 100, and those
        // outside the outline are dropped.
        for (var i = 0; i < bounds.Width * bounds.Height / 330; i++)
        {
            var (x, y) = (bounds.MidX + bounds.Width * Spread(), bounds.MidY + bounds.Height * Spread());
            if (!area.Contains(x, y)) continue;
            var size = 4.5f + 3.5f * random.NextSingle();
            canvas.DrawOval(x + 1, y + size, size * 1.4f, size * 0.8f, stem);
            // The noise changes slowly with the position, so neighbours tend to share a colour,
            // and the random part blends the borders. A noise of 0.6 gives 2.4, so the index is 2
            // in 60% of cases and otherwise 3. The remainder wraps a sum of 4 back to the first
            // colour.
            petal.Color = petals[(int)(Noise.At(x / 60, y / 40) * petals.Length + random.NextSingle()) % petals.Length].ToSkia();
            canvas.DrawOval(x, y, size, size * 0.85f, petal);
            canvas.DrawOval(x, y, size * 0.35f, size * 0.3f, heart);
        }

        // The sum of two random numbers is most often near 1, so the results gather around 0. They
        // range from -0.55 to 0.55, slightly beyond the bounds, so that the edge is not left bare.
        float Spread() => (random.NextSingle() + random.NextSingle() - 1) * 0.55f;
    }
}

/// <summary>Crops in rows that run slightly downwards from left to right.</summary>
internal static class Fields
{
    /// <summary>
    /// A row sinks by 14 for every 100 to the right.
    /// </summary>
    private const float Slope = 0.14f;

    private static readonly Color stalk = Color.Parse("#c8993a");
    private static readonly Color ear = Color.Parse("#f0cf62");
    private static readonly Color leaf = Color.Parse("#5f8f45");
    private static readonly Color heart = Color.Parse("#a5cf74");

    /// <summary>Paints wheat in rows that are so close together that they overlap.</summary>
    public static void PaintWheat(SKCanvas canvas, SKPath area, Random random)
    {
        using var stalks = HandDrawing.Pen(stalk, 8);
        using var ears = HandDrawing.Pen(ear, 6);
        // Stalks and ears are collected into one path each, so a row takes two draw calls, and its
        // ears lie above its own stalks but below the next row.
        PaintRows(area, new(13, 17), random, row =>
        {
            using var low = new SKPathBuilder();
            using var high = new SKPathBuilder();
            foreach (var position in row)
            {
                var (lean, height) = (random.Next(-2, 5), 15 + random.Next(8));
                low.MoveTo(position);
                low.RLineTo(lean, -height);
                high.MoveTo(position.X + lean, position.Y - height);
                high.RLineTo(2, -7);
            }
            using var below = low.Detach();
            using var above = high.Detach();
            canvas.DrawPath(below, stalks);
            canvas.DrawPath(above, ears);
        });
    }

    public static void PaintCabbages(SKCanvas canvas, SKPath area, Random random)
    {
        using var shade = HandDrawing.Fill(Color.black, 0.22f);
        using var leaves = HandDrawing.Fill(leaf);
        using var hearts = HandDrawing.Fill(heart);
        // The leaves are at most 27.6 wide. Neighbours in a row stay at least 28 apart even with
        // the offsets, so they do not overlap.
        PaintRows(area, new(32, 27), random, row =>
        {
            foreach (var position in row)
            {
                var size = 9 + 3 * random.NextSingle();
                canvas.DrawOval(position.X + 3, position.Y + 4, size * 1.2f, size * 0.8f, shade);
                canvas.DrawOval(position.X, position.Y, size * 1.15f, size * 0.85f, leaves);
                canvas.DrawOval(position.X - 2, position.Y - 2.5f, size * 0.62f, size * 0.48f, hearts);
            }
        });
    }

    /// <summary>
    /// Calls paint once for each row, from top to bottom, also with an empty array if no place in
    /// the row fits.
    /// </summary>
    private static void PaintRows(SKPath area, Vector2 spacing, Random random, Action<IEnumerable<SKPoint>> paint)
    {
        var bounds = area.Bounds;
        // Starts above the bounds by the full drop of a row, or the upper right corner would stay
        // empty. The array fixes all places before paint draws further random numbers.
        for (var y = bounds.Top - bounds.Width * Slope; y < bounds.Bottom; y += spacing.y) paint(FindPlaces(y).ToArray());

        IEnumerable<SKPoint> FindPlaces(float y)
        {
            for (var x = bounds.Left + 6; x < bounds.Right - 6; x += spacing.x)
            {
                var position = new SKPoint(x + random.Next(-2, 3), y + (x - bounds.Left) * Slope + random.Next(-2, 3));
                // Tests the upper left and lower right of the plant, so that its body stays within
                // the outline and not just its centre.
                if (area.Contains(position.X - 7, position.Y - 5) && area.Contains(position.X + 7, position.Y + 5)) yield return position;
            }
        }
    }
}
