/*
 * Scatters jagged cracks and pale snow patches over a rectangle of ice. Paint picks the random
 * positions, and Crack builds one line for each, flattened by the tilt of the ground so that it
 * seems to lie on the surface.
 */
using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>The details of frozen water: cracks, and patches of snow.</summary>
internal static class Ice
{
    private static readonly Color depth = Color.Parse("#6fabc6");

    public static void Paint(SKCanvas canvas, SKRect area, Random random)
    {
        using var snow = HandDrawing.Fill(Color.white, 0.5f);
        using var shade = HandDrawing.Pen(depth, 6, 0.45f);
        using var edge = HandDrawing.Pen(Color.white, 3, 0.9f);
        // The number grows with the area: 1300 by 1000 gives 50 cracks, and every second one gets
        // a patch of snow beneath it.
        for (var i = 0; i < area.Width * area.Height / 26000; i++)
        {
            var position = new SKPoint(area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);
            if (i % 2 == 0) canvas.DrawOval(position.X, position.Y, 30 + random.Next(50), 7 + random.Next(9), snow);
            using var crack = Crack(position, random);
            // The wide bluish line goes first, so that 1.5 of it shows on both sides of the white
            // one.
            canvas.DrawPath(crack, shade);
            canvas.DrawPath(crack, edge);
        }
    }

    /// <summary>Returns a jagged line for a crack.</summary>
    private static SKPath Crack(SKPoint from, Random random)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(from);
        var angle = random.NextSingle() * MathF.Tau;
        // A crack has three to six pieces. Each turns by at most 0.8 radians, about 46 degrees,
        // from the one before, so it never folds back sharply.
        for (var piece = 3 + random.Next(4); piece > 0; piece--)
        {
            var length = 22 + random.Next(38);
            path.RLineTo(MathF.Cos(angle) * length, MathF.Sin(angle) * length * GroundCoordinates.Tilt);
            angle += random.NextSingle() * 1.6f - 0.8f;
        }
        return path.Detach();
    }
}
