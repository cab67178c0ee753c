using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Tutorials;

/// <summary>The round corners between a hole and the shade around it.</summary>
internal sealed record HoleSurface(Color color, float radius) : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var hole = new SKRoundRect(new(0, 0, size.x, size.y), radius);
        canvas.ClipRoundRect(hole, SKClipOperation.Difference, antialias: true);
        canvas.DrawColor(color.ToSkia());
    }
}
