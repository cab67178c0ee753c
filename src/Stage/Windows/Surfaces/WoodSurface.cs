using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A thick panel of painted planks.</summary>
public sealed record WoodSurface(Color color, float radius) : IDrawing
{
    private const float Thickness = 9;
    private const float PlankHeight = 92;

    public float margin => 24;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new Rect(0, 0, size.x, size.y);
        canvas.ContactShadow(whole, radius, 11);
        canvas.Fill(whole, radius, Theme.outline);
        canvas.Fill(whole.Inset(Theme.line), radius - Theme.line, color.Darker(0.5f));

        var face = new Rect(Theme.line, Theme.line, size.x - 2 * Theme.line, size.y - 2 * Theme.line - Thickness);
        canvas.Shade(face, radius - Theme.line, color.Lighter(0.2f), color.Darker(0.06f));
        canvas.ClipTo(face, radius - Theme.line);
        DrawPlanks(canvas, size);
        canvas.Restore();
        canvas.Line(face, radius - Theme.line, color.Lighter(0.45f).WithAlpha(0.7f), 2.5f);
    }

    private void DrawPlanks(SKCanvas canvas, Vector2 size)
    {
        var count = Math.Max(1, (int)MathF.Round(size.y / PlankHeight));
        var height = size.y / count;
        for (var plank = 0; plank < count; plank++)
        {
            var top = plank * height;
            if (plank % 2 == 1) canvas.Fill(new(-20, top, size.x + 40, height), 0, color.Darker(0.3f).WithAlpha(0.16f));
            for (var i = 0; i < 4; i++) DrawGrain(canvas, size.x, top + height * (i + 0.6f) / 4.4f, plank * 4 + i);
            if (plank > 0) DrawSeam(canvas, size.x, top);
        }
    }

    private void DrawSeam(SKCanvas canvas, float width, float y)
    {
        Stroke(canvas, new(0, y), new(width, y), 0, 2.5f, Theme.outline.WithAlpha(0.5f));
        Stroke(canvas, new(0, y + 2.5f), new(width, y + 2.5f), 0, 1.5f, color.Lighter(0.5f).WithAlpha(0.45f));
    }

    /// <summary>A long brush stroke. The same number always gives the same stroke, so the wood looks the same at each drawing.</summary>
    private void DrawGrain(SKCanvas canvas, float width, float y, int number)
    {
        var start = width * 0.7f * (0.5f + 0.5f * MathF.Sin(number * 5.1f)) - 40;
        var length = width * (0.3f + 0.2f * MathF.Cos(number * 3.3f)) + 40;
        Stroke(canvas, new(start, y), new(start + length, y), 4, 2 + number % 3, color.Darker(0.4f).WithAlpha(0.2f));
    }

    private static void Stroke(SKCanvas canvas, Vector2 from, Vector2 to, float sway, float width, Color color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeWidth = width, Color = color.ToSkia(),
        };
        using var path = new SKPathBuilder();
        var third = (to.x - from.x) / 3;
        path.MoveTo(from.x, from.y);
        path.CubicTo(from.x + third, from.y - sway, to.x - third, to.y + sway, to.x, to.y);
        using var stroke = path.Detach();
        canvas.DrawPath(stroke, paint);
    }
}
