using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A thick board of painted wood.</summary>
public sealed record WoodSurface(Color color, float radius) : IDrawing
{
    public float margin => 22;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        const float thickness = 7;
        var whole = new Rect(0, 0, size.x, size.y);
        var top = new Rect(0, 0, size.x, size.y - thickness);
        canvas.ContactShadow(whole, radius, 10);
        canvas.Fill(whole, radius, Theme.outline);
        canvas.Fill(whole.Inset(Theme.line), radius - Theme.line, color.Darker(0.45f));
        canvas.Fill(top, radius, Theme.outline.WithAlpha(0.5f));
        var face = top.Inset(Theme.line);
        canvas.Shade(face, radius - Theme.line, color.Lighter(0.16f), color.Darker(0.08f));
        canvas.ClipTo(face, radius - Theme.line);
        DrawGrain(canvas, size);
        canvas.Restore();
        canvas.Line(new(face.x, face.y, face.width, face.height), radius - Theme.line, color.Lighter(0.4f).WithAlpha(0.55f), 2);
    }

    /// <summary>Long calm strokes of the brush, always the same for the same place.</summary>
    private void DrawGrain(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, Color = Painting.Of(color.Darker(0.35f).WithAlpha(0.22f)),
        };
        for (var i = 0; i * 19 < size.y + 20; i++)
        {
            var y = i * 19 + 7 * MathF.Sin(i * 2.4f);
            var start = size.x * (0.5f + 0.5f * MathF.Sin(i * 5.1f)) * 0.6f - 30;
            var length = size.x * (0.35f + 0.25f * MathF.Cos(i * 3.3f)) + 40;
            paint.StrokeWidth = 2 + i % 3;
            using var path = new SKPathBuilder();
            path.MoveTo(start, y);
            path.CubicTo(start + length * 0.3f, y - 4, start + length * 0.6f, y + 5, start + length, y);
            using var stroke = path.Detach();
            canvas.DrawPath(stroke, paint);
        }
    }
}
