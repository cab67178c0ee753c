using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>Something cut into its ground: a slot, the trough of a bar, a field to write in.</summary>
public sealed record HollowSurface(Color color, float radius) : IDrawing
{
    public float margin => 2;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new Rect(0, 0, size.x, size.y);
        canvas.Fill(new(0, 1.5f, size.x, size.y), radius, Theme.chalk.WithAlpha(0.35f));
        canvas.Fill(whole, radius, Theme.outline);
        var floor = whole.Inset(Theme.line - 0.5f);
        canvas.Fill(floor, radius - Theme.line, color);
        canvas.ClipTo(floor, radius - Theme.line);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 8, MaskFilter = blur, Color = Painting.Of(Theme.outline.WithAlpha(0.55f)),
        };
        using var edge = Painting.Rounded(new(-1, -1, size.x + 12, size.y + 12), radius);
        canvas.DrawRoundRect(edge, paint);
        canvas.Restore();
    }
}
