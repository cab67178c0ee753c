using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>What a page lies on: a calm painted ground, lighter where the light falls.</summary>
public sealed record BackdropSurface(Color color) : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var shader = SKShader.CreateRadialGradient(new(size.x * 0.35f, size.y * 0.2f), size.magnitude * 0.8f,
            [Painting.Of(color.Lighter(0.22f)), Painting.Of(color), Painting.Of(color.Darker(0.4f))], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.x, size.y, paint);
    }
}
