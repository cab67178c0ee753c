using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A sheet of parchment laid on the board: what is written on it is read easily.</summary>
public sealed record ParchmentSurface(Color color, float radius) : IDrawing
{
    public float margin => 10;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new Rect(0, 0, size.x, size.y);
        canvas.ContactShadow(whole, radius, 4);
        canvas.Fill(whole, radius, Theme.outline);
        var face = whole.Inset(Theme.line - 0.5f);
        canvas.Shade(face, radius - Theme.line, color.Lighter(0.45f), color.Darker(0.06f));
        canvas.Line(face, radius - Theme.line, color.Darker(0.3f).WithAlpha(0.35f), 4);
    }
}
