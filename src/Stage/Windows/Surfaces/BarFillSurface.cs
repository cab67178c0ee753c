using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>The filling of a bar: bright above, darker below.</summary>
public sealed record BarFillSurface(Color color, float radius) : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Fill(new(0, 0, size.x, size.y), radius, color.Darker(0.2f));
        canvas.Fill(new(0, -4, size.x, size.y), radius, color);
        canvas.Fill(new(5, 3, MathF.Max(0, size.x - 10), size.y * 0.22f), size.y * 0.11f, color.Lighter(0.7f).WithAlpha(0.6f));
    }
}
