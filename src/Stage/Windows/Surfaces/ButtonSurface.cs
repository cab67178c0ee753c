using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A thick button with a lit face and a dark lower edge, which gets thinner when the button is pressed.</summary>
public sealed record ButtonSurface(Color color, float radius, bool isDown) : IDrawing
{
    /// <summary>The height of the lower edge.</summary>
    public const float Lip = 8;

    /// <summary>How far the face moves down when pressed.</summary>
    public const float Travel = 5;

    public float margin => 16;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var sunk = isDown ? Travel : 0;
        var whole = new Rect(0, sunk, size.x, size.y - sunk);
        canvas.ContactShadow(whole, radius, isDown ? 3 : 7);
        canvas.Fill(whole, radius, Theme.outline);
        canvas.Fill(whole.Inset(Theme.line), radius - Theme.line, color.Darker(0.45f));
        var face = new Rect(Theme.line, sunk + Theme.line, size.x - 2 * Theme.line, size.y - Lip - 2 * Theme.line);
        canvas.Fill(face, radius - Theme.line, color);
        DrawLight(canvas, face);
    }

    /// <summary>Shades the lower and right edges, and adds a highlight at the upper left.</summary>
    private void DrawLight(SKCanvas canvas, Rect face)
    {
        var inner = radius - Theme.line;
        canvas.ClipTo(face, inner);
        canvas.Fill(face, inner, color.Darker(0.16f));
        canvas.Fill(new(face.x - 3, face.y - 10, face.width, face.height + 3), inner + 4, color.Lighter(0.08f));
        canvas.Restore();

        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round,
            Color = color.Lighter(0.85f).WithAlpha(0.75f).ToSkia(),
        };
        var (left, top) = (face.x + 6, face.y + 6);
        var curve = MathF.Min(inner, face.height / 2) - 4;
        using var path = new SKPathBuilder();
        path.MoveTo(left, top + curve + 4);
        path.QuadTo(left, top, left + curve, top);
        path.LineTo(left + curve + MathF.Max(0, face.width * 0.3f - curve), top);
        using var stroke = path.Detach();
        canvas.DrawPath(stroke, paint);
        canvas.DrawCircle(left + MathF.Max(curve, face.width * 0.3f) + 11, top, 2, paint);
    }
}
