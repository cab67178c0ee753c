using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Matches;

/// <summary>A row of hills whose right end fits to its left, so that it can pass for ever.</summary>
internal sealed record HillsSurface(Color light, Color color, int waves, float shift) : IDrawing
{
    public float margin => 0;

    /// <param name="x">The part of the row's width that lies to the left of the place.</param>
    /// <returns>The part of its height that lies above the land.</returns>
    public float FindTop(float x)
    {
        var turn = x * waves * MathF.Tau + shift;
        return 0.2f + 0.13f * MathF.Sin(turn) + 0.05f * MathF.Sin(2 * turn + 1);
    }

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, size.y);
        const int steps = 120;
        for (var i = 0; i <= steps; i++) path.LineTo(size.x * i / steps, size.y * FindTop((float)i / steps));
        path.LineTo(size.x, size.y);
        path.Close();
        using var shape = path.Detach();
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, size.y), [light.ToSkia(), color.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
    }
}
