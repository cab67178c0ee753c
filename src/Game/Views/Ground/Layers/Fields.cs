/*
 * Fills an outlined area with crops, drawn as sloping rows from back to front. Both public methods
 * hand PaintRows a spacing and a callback; it finds the places of one row at a time, and the
 * callback draws the plants there. The jitter comes from the caller's Random, so the order of the
 * draws decides the picture for a given seed.
 */
using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>What people have sown, in rows that run slightly downhill.</summary>
internal static class Fields
{
    private const float Slope = 0.14f;

    private static readonly Color stalk = Color.Parse("#c8993a");
    private static readonly Color ear = Color.Parse("#f0cf62");
    private static readonly Color leaf = Color.Parse("#5f8f45");
    private static readonly Color heart = Color.Parse("#a5cf74");

    /// <summary>It stands so dense that each row hides the feet of the one behind.</summary>
    public static void PaintWheat(SKCanvas canvas, SKPath area, Random random)
    {
        using var stalks = Hand.Pen(stalk, 8);
        using var ears = Hand.Pen(ear, 6);
        // With its ear a plant is 22 to 29 high, but the rows are only 17 apart, so a row has to
        // be drawn after the one behind it.
        PaintRows(area, new(13, 17), random, row =>
        {
            using var low = new SKPathBuilder();
            using var high = new SKPathBuilder();
            foreach (var place in row)
            {
                var (lean, height) = (random.Next(-2, 5), 15 + random.Next(8));
                low.MoveTo(place);
                low.RLineTo(lean, -height);
                high.MoveTo(place.X + lean, place.Y - height);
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
        using var shade = Hand.Fill(Color.black, 0.22f);
        using var leaves = Hand.Fill(leaf);
        using var hearts = Hand.Fill(heart);
        PaintRows(area, new(32, 27), random, row =>
        {
            foreach (var place in row)
            {
                var size = 9 + 3 * random.NextSingle();
                canvas.DrawOval(place.X + 3, place.Y + 4, size * 1.2f, size * 0.8f, shade);
                canvas.DrawOval(place.X, place.Y, size * 1.15f, size * 0.85f, leaves);
                canvas.DrawOval(place.X - 2, place.Y - 2.5f, size * 0.62f, size * 0.48f, hearts);
            }
        });
    }

    private static void PaintRows(SKPath area, Vector2 spacing, Random random, Action<IEnumerable<SKPoint>> paint)
    {
        var bounds = area.Bounds;
        // A row sinks by the width times the slope on its way to the right, so the first one
        // starts that much above the bounds to reach the upper right corner: at a width of 200 it
        // starts 28 higher. ToArray finishes the random draws for the places before the callback
        // makes its own.
        for (var y = bounds.Top - bounds.Width * Slope; y < bounds.Bottom; y += spacing.y) paint(FindPlaces(y).ToArray());

        IEnumerable<SKPoint> FindPlaces(float y)
        {
            for (var x = bounds.Left + 6; x < bounds.Right - 6; x += spacing.x)
            {
                var place = new SKPoint(x + random.Next(-2, 3), y + (x - bounds.Left) * Slope + random.Next(-2, 3));
                // Two opposite corners around the place must lie inside, which keeps plants off
                // the edge.
                if (area.Contains(place.X - 7, place.Y - 5) && area.Contains(place.X + 7, place.Y + 5)) yield return place;
            }
        }
    }
}
