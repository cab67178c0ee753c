using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>Helps to draw as if by hand, without perfectly straight edges or round circles.</summary>
internal static class HandDrawing
{
    /// <summary>Returns the shape with an uneven outline. The strength is the size of the bumps, and the step the distance between them.</summary>
    public static SKPath Roughen(SKPath shape, float step, float strength, int seed)
    {
        using var stray = SKPathEffect.CreateDiscrete(step, strength, (uint)seed);
        using var round = SKPathEffect.CreateCorner(step);
        using var both = SKPathEffect.CreateCompose(round, stray);
        using var pen = new SKPaint { PathEffect = both };
        var rough = pen.GetFillPath(shape) ?? new SKPath(shape);
        rough.FillType = shape.FillType; // otherwise holes would be filled
        return rough;
    }

    /// <summary>Adds an irregular round area on the ground, like a blot of a broad brush.</summary>
    public static void AddBlot(SKPathBuilder path, SKPoint center, float radius, Random random)
    {
        const int Lobes = 9;
        Span<Vector2> edge = stackalloc Vector2[Lobes];
        var turn = random.NextSingle() * MathF.Tau;
        for (var i = 0; i < Lobes; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + i * MathF.Tau / Lobes);
            var length = radius * (0.7f + 0.6f * random.NextSingle());
            edge[i] = GroundCoordinates.ToWorld(new(center.X + cos * length, center.Y + sin * length * GroundCoordinates.Tilt));
        }
        using var blot = GroundCoordinates.Smooth(edge, closed: true);
        path.AddPath(blot);
    }

    /// <summary>Paints small raised things with a shadow to the lower right.</summary>
    public static void PaintRaised(SKCanvas canvas, SKPathBuilder path, Color color, Color shade)
    {
        using var all = path.Detach();
        using var fill = Fill(shade);
        canvas.Save();
        canvas.Translate(2, 4);
        canvas.DrawPath(all, fill);
        canvas.Restore();
        fill.Color = color.ToSkia();
        canvas.DrawPath(all, fill);
    }

    public static SKPaint Pen(Color color, float width, float alpha = 1) => new()
    {
        IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        Color = color.ToSkia(alpha),
    };

    public static SKPaint Fill(Color color, float alpha = 1) => new() { IsAntialias = true, Color = color.ToSkia(alpha) };
}
