using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A sheet of parchment, on which text is easy to read.</summary>
public sealed record ParchmentSurface(Color color, float radius) : IDrawing
{
    public float margin => 12;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new Rect(0, 0, size.x, size.y);
        canvas.ContactShadow(whole, radius, 5);
        canvas.Fill(whole, radius, Theme.outline);
        var face = whole.Inset(Theme.line - 0.5f);
        canvas.Shade(face, radius - Theme.line, color.Lighter(0.5f), color.Darker(0.05f));
        canvas.ClipTo(face, radius - Theme.line);
        DrawAge(canvas, face);
        canvas.Restore();
    }

    /// <summary>Darkens the sheet towards its edges.</summary>
    private void DrawAge(SKCanvas canvas, Rect face)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 14, MaskFilter = blur, Color = color.Darker(0.45f).WithAlpha(0.5f).ToSkia(),
        };
        using var edge = HandDrawnShapes.Rounded(face, radius);
        canvas.DrawPath(edge, paint);
    }
}
