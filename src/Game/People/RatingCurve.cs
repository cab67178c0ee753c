using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.People;

/// <summary>How a rating has gone up and down, from day to day.</summary>
internal sealed record RatingCurve(int[] days) : IDrawing
{
    /// <summary>The least difference that fills the height, so that a rating that hardly moves looks calm.</summary>
    private const float LeastSpan = 60;

    private const float Thickness = 5, Edge = 12;

    public float margin => 0;

    public Vector2 FindEnd(Vector2 size) => FindPoint(days.Length - 1, size);

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var line = SmoothLine.Through([.. days.Select((_, day) => FindPoint(day, size))], closed: false);
        using var builder = new SKPathBuilder();
        builder.AddPath(line);
        builder.LineTo(size.x, FindEnd(size).y);
        builder.LineTo(size.x, size.y);
        builder.LineTo(0, size.y);
        using var below = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.accent.WithAlpha(0.35f).ToSkia() };
        canvas.DrawPath(below, paint);
        (paint.IsStroke, paint.StrokeCap) = (true, SKStrokeCap.Round);
        (paint.Color, paint.StrokeWidth) = (Theme.outline.ToSkia(), Thickness + 2 * Theme.line);
        canvas.DrawPath(line, paint);
        (paint.Color, paint.StrokeWidth) = (Theme.accent.ToSkia(), Thickness);
        canvas.DrawPath(line, paint);
    }

    private Vector2 FindPoint(int day, Vector2 size)
    {
        float lowest = days.Min(), highest = days.Max();
        var span = MathF.Max(LeastSpan, highest - lowest);
        var height = 0.5f + (days[day] - (lowest + highest) / 2) / span;
        return new((size.x - Edge) * day / MathF.Max(1, days.Length - 1), Edge + (size.y - 2 * Edge) * (1 - height));
    }
}
