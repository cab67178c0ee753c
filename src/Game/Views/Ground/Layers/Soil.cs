using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>The ground itself: soft patches of colour with small strokes on them.</summary>
internal static class Soil
{
    private const int PatchesCount = 130;
    private const int TuftsCount = 420;

    public static void Paint(SKCanvas canvas, GroundStyle style, Random random)
    {
        canvas.Clear(style.ground.ToSkia());
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < PatchesCount; i++) PaintPatch(canvas, paint, style.tones[i % style.tones.Length], random);
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < TuftsCount; i++) PaintMark(canvas, pen, style, Anywhere(random), random);
    }

    public static SKPoint Anywhere(Random random) => new(random.NextSingle() * GroundFrame.land.width, random.NextSingle() * GroundFrame.land.height);

    /// <summary>A brush stroke as wide as a village that fades at its edges.</summary>
    private static void PaintPatch(SKCanvas canvas, SKPaint paint, Color tone, Random random)
    {
        var center = Anywhere(random);
        var radius = 130 + 330 * random.NextSingle();
        canvas.Save();
        canvas.Translate(center.X, center.Y);
        canvas.RotateDegrees(random.Next(-14, 14));
        canvas.Scale(1, 0.5f);
        paint.Shader = SKShader.CreateRadialGradient(default, radius, [tone.ToSkia(0.85f), tone.ToSkia(0.7f), tone.ToSkia(0)], [0, 0.62f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(0, 0, radius, paint);
        paint.Shader.Dispose();
        canvas.Restore();
    }

    private static void PaintMark(SKCanvas canvas, SKPaint pen, GroundStyle style, SKPoint at, Random random)
    {
        var size = 0.8f + 0.7f * random.NextSingle();
        pen.Color = style.mark.ToSkia(0.35f + 0.4f * random.NextSingle());
        pen.StrokeWidth = 5 * size;
        using var drawn = new SKPathBuilder();
        switch (style.marks)
        {
            case GroundStyle.Marks.Grass:
                for (var blade = -1; blade <= 1; blade++)
                {
                    drawn.MoveTo(at.X + blade * 9 * size, at.Y);
                    drawn.RLineTo(blade * 5 * size, -(blade == 0 ? 19 : 13) * size);
                }
                break;
            case GroundStyle.Marks.Ripples:
                drawn.MoveTo(at);
                drawn.RQuadTo(22 * size, -11 * size, 44 * size, 0);
                drawn.RQuadTo(20 * size, 9 * size, 40 * size, -2 * size);
                break;
            case GroundStyle.Marks.Drifts:
                drawn.MoveTo(at);
                drawn.RQuadTo(30 * size, -18 * size, 70 * size, -4 * size);
                break;
            case GroundStyle.Marks.Leaves:
                for (var leaf = 0; leaf < 3; leaf++)
                {
                    drawn.MoveTo(at.X + random.Next(-30, 30) * size, at.Y + random.Next(-16, 16) * size);
                    drawn.RLineTo(6 * size, -3 * size);
                }
                break;
        }
        using var mark = drawn.Detach();
        canvas.DrawPath(mark, pen);
    }
}
