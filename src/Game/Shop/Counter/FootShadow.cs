using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Shop;

/// <summary>The shadow of a thing around its foot.</summary>
internal sealed record FootShadow : IDrawing
{
    private const float Softness = 5;

    public float margin => 3 * Softness;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.outline.WithAlpha(0.62f).ToSkia(), MaskFilter = blur };
        canvas.DrawOval(size.x / 2, size.y / 2, size.x / 2, size.y / 2, paint);
    }
}
