using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>What a page lies on: a calm painted land with soft hills, hazy enough not to distract.</summary>
/// <param name="steepness">How high the hills are beside the usual ones.</param>
public sealed record BackdropSurface(Color sky, Color land, float steepness = 1) : IDrawing
{
    private const int Hills = 4;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        DrawSky(canvas, size);
        for (var hill = 0; hill < Hills; hill++) DrawHill(canvas, size, hill);
    }

    /// <summary>Where a hill ends against the sky. The first is the farthest.</summary>
    public float FindHilltop(Vector2 size, int hill, float x)
    {
        var wave = MathF.Sin(x / size.x * (4 + hill) + hill * 2.1f) + 0.4f * MathF.Sin(x / size.x * (9 + 2 * hill) + hill);
        return FindTop(size, hill) + wave * size.y * 0.045f * steepness;
    }

    private static float FindTop(Vector2 size, int hill) => size.y * (0.42f + 0.14f * hill);

    private void DrawSky(SKCanvas canvas, Vector2 size)
    {
        using var shader = SKShader.CreateRadialGradient(new(size.x * 0.2f, 0), size.magnitude * 0.75f,
            [sky.Lighter(0.75f).ToSkia(), sky.Lighter(0.25f).ToSkia(), sky.ToSkia()], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.x, size.y, paint);
    }

    /// <summary>The nearer, the lower and the richer in colour.</summary>
    private void DrawHill(SKCanvas canvas, Vector2 size, int hill)
    {
        var nearness = (hill + 1f) / Hills;
        using var path = new SKPathBuilder();
        path.MoveTo(0, size.y);
        for (var x = 0f; x <= size.x + 20; x += 20) path.LineTo(x, FindHilltop(size, hill, x));
        path.LineTo(size.x + 20, size.y);
        path.Close();
        using var shape = path.Detach();
        var top = FindTop(size, hill);
        using var shader = SKShader.CreateLinearGradient(new(0, top - 40), new(0, top + size.y * 0.35f),
            [Color.Lerp(sky, land, 0.35f + 0.65f * nearness).Lighter(0.14f).ToSkia(), Color.Lerp(sky, land, 0.2f + 0.6f * nearness).ToSkia()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
    }
}
