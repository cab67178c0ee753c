using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Events.Reels;

/// <summary>Shade over a reel, which bends away from the light above and below, and lies behind glass.</summary>
internal sealed record DrumShade : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var (dark, none) = (Theme.outline.ToSkia(0.72f), Theme.outline.ToSkia(0));
        using var shader = SKShader.CreateLinearGradient(default, new(0, size.y), [dark, none, none, dark], [0, 0.34f, 0.66f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(new(0, 0, size.x, size.y), 8, 8, paint);
    }
}
