using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Darkens the map towards the edges of the screen, to draw attention to the middle.</summary>
internal sealed class VignetteComponent : WindowComponent
{
    private readonly VignetteSurface surface = new(Theme.outline.WithAlpha(0.42f));

    protected override void Draw(Painter painter) => painter.Draw(surface, rect, Color.white);
}

/// <summary>A gradient that is transparent in the middle and reaches the full opacity of its colour in the corners.</summary>
internal sealed record VignetteSurface(Color color) : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.x / 2, size.y / 2);
        using var shader = SKShader.CreateRadialGradient(new(1, 1), 1.41f, [color.ToSkia(0), color.ToSkia(0), color.ToSkia()], [0, 0.6f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }
}
