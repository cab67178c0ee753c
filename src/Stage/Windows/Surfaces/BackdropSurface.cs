using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>
/// What a page lies on: a calm painted land with soft hills, hazy enough not to distract. The sun lies on their edges, and grass grows in drifts, as
/// all over the game's lands.
/// </summary>
/// <param name="steepness">How high the hills are beside the usual ones.</param>
public sealed record BackdropSurface(Color sky, Color land, float steepness = 1) : IDrawing
{
    private const int Hills = 4;

    /// <summary>The height at which its strokes have their usual size.</summary>
    private const float UsualHeight = 720;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        DrawSky(canvas, size);
        for (var hill = 0; hill < Hills; hill++) DrawHill(canvas, size, hill);
    }

    /// <summary>The height at which a hill ends against the sky. The first is the farthest.</summary>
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

    /// <summary>Draws a hill. The nearer it is, the lower it lies, and the richer is its colour.</summary>
    private void DrawHill(SKCanvas canvas, Vector2 size, int hill)
    {
        var nearness = (hill + 1f) / Hills;
        using var shape = FindShape(size, hill);
        DrawEdge(canvas, shape, size, land.Darker(0.35f), 0.05f);
        var top = FindTop(size, hill);
        using var shader = SKShader.CreateLinearGradient(new(0, top - 40), new(0, top + size.y * 0.35f),
            [Color.Lerp(sky, land, 0.35f + 0.65f * nearness).Lighter(0.14f).ToSkia(), Color.Lerp(sky, land, 0.2f + 0.6f * nearness).ToSkia()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        DrawEdge(canvas, shape, size, land.Lighter(0.8f), 0.1f);
        DrawGrass(canvas, size, hill, nearness);
        canvas.Restore();
    }

    /// <summary>The outline of a hill, which goes on beyond the picture, where its other edges lie.</summary>
    private SKPath FindShape(Vector2 size, int hill)
    {
        const float Beyond = 40, Step = 20;
        using var path = new SKPathBuilder();
        path.MoveTo(-Beyond, size.y + Beyond);
        for (var x = -Beyond; x <= size.x + Beyond; x += Step) path.LineTo(x, FindHilltop(size, hill, x));
        path.LineTo(size.x + Beyond, size.y + Beyond);
        path.Close();
        return path.Detach();
    }

    /// <summary>
    /// Draws light on this side of a hill's edge, or shade on what lies behind it. Thin strokes over each other fade as well as a blur, and take no
    /// time.
    /// </summary>
    private static void DrawEdge(SKCanvas canvas, SKPath shape, Vector2 size, Color color, float alpha)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, Color = color.ToSkia(alpha) };
        for (var width = 6; width <= 36; width += 6)
        {
            paint.StrokeWidth = width * size.y / UsualHeight;
            canvas.DrawPath(shape, paint);
        }
    }

    private void DrawGrass(SKCanvas canvas, Vector2 size, int hill, float nearness)
    {
        var unit = size.y / UsualHeight * (0.4f + 0.8f * nearness);
        using var blades = new SKPathBuilder();
        var row = 0;
        for (var y = FindTop(size, hill); y < MathF.Min(size.y, FindTop(size, hill + 1) + size.y * 0.1f); y += 24 * unit, row++)
            for (var x = row % 2 * 30 * unit; x < size.x; x += 60 * unit)
            {
                var luck = Noise.At(x * 7.3f, y * 3.1f);
                if (Noise.At(x / unit / 190, y / unit / 110 + hill * 9) < 0.62f) continue;
                for (var blade = -1; blade <= 1; blade++)
                {
                    blades.MoveTo(x + (40 * luck + blade * 5) * unit, y + 20 * luck * unit);
                    blades.RQuadTo(0, -6 * unit, blade * 5 * unit, -(blade == 0 ? 14 : 9) * unit);
                }
            }
        using var grass = blades.Detach();
        using var pen = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 3.4f * unit, StrokeCap = SKStrokeCap.Round, Color = land.Darker(0.3f).ToSkia(0.3f),
        };
        canvas.DrawPath(grass, pen);
    }
}
