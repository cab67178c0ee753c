/*
 * Paints the backdrop from back to front: the sky, then each distant ridge with its woods, so that
 * nearer hills cover the feet of further ones. Ridge points are fractions of the picture's size
 * and are scaled only when drawn. A ridge's index gives its nearness, which decides how far its
 * colours move from the sky's towards the land's.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground.Layers;

namespace VL2.Views;

/// <summary>The sky above a village, and the distant hills with their woods.</summary>
internal static class VillageBackdrop
{
    private static readonly Color sun = Color.Parse("#fff3d6");

    /// <param name="above">How far the sky extends above y = 0, relative to the height of <paramref name="size"/>.</param>
    public static void Paint(SKCanvas canvas, Vector2 size, SeasonLand land, float above = 0)
    {
        // The fixed seed gives the same woods at each repaint. The ridges share the generator, so
        // an extra draw for one changes the treetops of the next.
        var random = new Random(7);
        PaintSky(canvas, size, land.sky, size.y * above);
        for (var i = 0; i < VillagePlan.distance.Length; i++) PaintHills(canvas, size, land, VillagePlan.distance[i], FindNearness(i), random);
    }

    public static Color Brighten(Color color, float by) => Color.Lerp(color, sun, by);

    /// <summary>Returns the area below a line that runs from left to right.</summary>
    public static SKPath FindBelow(Vector2[] ridge, Vector2 size)
    {
        using var line = SmoothLine.Through([.. ridge.Select(point => point * size)], closed: false);
        using var shape = new SKPathBuilder();
        shape.AddPath(line);
        // The corners lie outside the picture, like the ends of the ridges, so the straight sides
        // and the bottom stay out of view.
        shape.LineTo(size.x * 1.05f, size.y * 1.1f);
        shape.LineTo(size.x * -0.05f, size.y * 1.1f);
        shape.Close();
        return shape.Detach();
    }

    /// <summary>The colour of the haze at the foot of the nearest distant hills.</summary>
    public static Color FindHaze(SeasonLand land) => FindHaze(land, FindNearness(VillagePlan.distance.Length - 1));

    /// <summary>
    /// The nearest ridge has nearness 0.34 + 0.2 = 0.54, so its haze is 44% land and 56% sky before
    /// it moves 30% towards the sun's colour.
    /// </summary>
    private static Color FindHaze(SeasonLand land, float nearness)
        => Brighten(Color.Lerp(land.sky, land.ground.ground * land.ground.light, nearness - 0.1f), 0.3f);

    private static float FindNearness(int hills) => 0.34f + 0.2f * hills;

    private static void PaintSky(SKCanvas canvas, Vector2 size, Color sky, float above)
    {
        using var shader = SKShader.CreateRadialGradient(new(size.x * 0.2f, -above), size.magnitude * 0.75f,
            [Brighten(sky, 0.75f).ToSkia(), Brighten(sky, 0.25f).ToSkia(), sky.ToSkia()], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        // The bottom edge stays at 0.4 of the height however large the extra sky is. The lowest
        // distant ridge point is at 0.285, so the hills overlap the sky without a gap.
        canvas.DrawRect(0, -above, size.x, size.y * 0.4f + above, paint);
    }

    private static void PaintHills(SKCanvas canvas, Vector2 size, SeasonLand land, Vector2[] ridge, float nearness, Random random)
    {
        var (sky, style) = (land.sky, land.ground);
        var ground = style.ground * style.light;
        using var shape = FindBelow(ridge, size);
        var top = shape.Bounds.Top;
        using var shader = SKShader.CreateLinearGradient(new(0, top), new(0, size.y * 0.34f),
            [Brighten(Color.Lerp(sky, ground, nearness), 0.1f).ToSkia(), FindHaze(land, nearness).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
        PaintWoods(canvas, size, ridge, Color.Lerp(sky, style.mark * style.light, nearness + 0.12f), random);
    }

    /// <summary>Paints distant woods as dark patches with round treetops.</summary>
    private static void PaintWoods(SKCanvas canvas, Vector2 size, Vector2[] ridge, Color color, Random random)
    {
        using var line = SmoothLine.Through([.. ridge.Select(point => point * size)], closed: false);
        using var measure = new SKPathMeasure(line);
        using var fill = HandDrawing.Fill(color);
        var unit = size.y / PlayerVillage.ReferenceHeight;
        // Ovals are at least 12 units wide but start only 7 apart, so neighbours merge into one
        // wood. The ridge's first height enters the noise (21.6 and 22.95 here), which places the
        // woods differently on each ridge.
        for (var at = 0f; at < measure.Length; at += 7 * unit)
            if (Noise.At(at / unit / 75, ridge[0].y * 90) > 0.57f && measure.GetPosition(at, out var position))
                canvas.DrawOval(position.X, position.Y + unit * random.Next(2, 9), unit * (6 + random.Next(4)), unit * (6 + random.Next(3)), fill);
    }
}
