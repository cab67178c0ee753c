using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Heroes;

/// <summary>A meadow with a winding path from left to right. Footprints show the progress.</summary>
/// <param name="walked">The progress on the path, from 0 to 1.</param>
internal sealed record HeroRoadSurface(int bends, float walked) : IDrawing
{
    /// <summary>The distance between the path's bends and its centre line, relative to the height.</summary>
    public const float Sway = 0.08f;

    private const float PathWidth = 40, Edge = 8, Stride = 17, Radius = 22, FrameWidth = 9;

    private static readonly Color meadow = Color.Parse("#93b65f"), shade = Color.Parse("#7da04e"), sand = Color.Parse("#e3c993"),
        border = Color.Parse("#b08f58"), foot = Color.Parse("#9a7443");

    public float margin => 12;

    /// <summary>The centre of the path at a progress from 0 to 1.</summary>
    public static Vector2 At(float way, int bends, Vector2 size)
        => new(way * size.x, size.y * (0.5f + Sway * MathF.Sin(way * bends * MathF.PI)));

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new SKRoundRect(new(0, 0, size.x, size.y), Radius);
        using var paint = new SKPaint { IsAntialias = true, Color = meadow.ToSkia() };
        canvas.DrawRoundRect(whole, paint);
        canvas.Save();
        canvas.ClipRoundRect(whole, antialias: true);
        DrawMeadow(canvas, size, paint);
        DrawPath(canvas, size, paint);
        canvas.Restore();
        paint.IsStroke = true;
        paint.StrokeWidth = FrameWidth + Theme.line;
        paint.Color = Theme.outline.ToSkia();
        canvas.DrawRoundRect(whole, paint);
        paint.StrokeWidth = FrameWidth - Theme.line;
        paint.Color = Theme.wood.ToSkia();
        canvas.DrawRoundRect(whole, paint);
    }

    /// <summary>Draws hills and tufts of grass.</summary>
    private static void DrawMeadow(SKCanvas canvas, Vector2 size, SKPaint paint)
    {
        paint.Color = shade.WithAlpha(0.5f).ToSkia();
        for (var i = 0; i < 4; i++)
            canvas.DrawOval(size.x * (0.1f + 0.28f * i), size.y * (i % 2 == 0 ? 1.02f : -0.02f), size.x * 0.17f, size.y * 0.26f, paint);
        paint.IsStroke = true;
        paint.StrokeWidth = 3;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.Color = shade.ToSkia();
        for (var i = 0; i < size.x / 34; i++)
        {
            var (x, y) = (34 * i + 11 * (i * 7 % 3), size.y * (0.06f + 0.88f * (i * 13 % 17) / 16f));
            canvas.DrawLine(x, y, x - 4, y - 8, paint);
            canvas.DrawLine(x + 3, y, x + 5, y - 9, paint);
        }
        paint.IsStroke = false;
    }

    private void DrawPath(SKCanvas canvas, Vector2 size, SKPaint paint)
    {
        using var path = Trace(size);
        paint.IsStroke = true;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeWidth = PathWidth + Edge;
        paint.Color = border.ToSkia();
        canvas.DrawPath(path, paint);
        paint.StrokeWidth = PathWidth;
        paint.Color = sand.ToSkia();
        canvas.DrawPath(path, paint);
        paint.IsStroke = false;
        paint.Color = foot.ToSkia();
        for (var step = 1; step * Stride < walked * size.x; step++) DrawFoot(canvas, size, step, paint);
    }

    private void DrawFoot(SKCanvas canvas, Vector2 size, int step, SKPaint paint)
    {
        var position = At(step * Stride / size.x, bends, size);
        var side = step % 2 == 0 ? 7 : -7;
        canvas.DrawOval(position.x, position.y + side, 5, 3, paint);
        canvas.DrawOval(position.x - 7, position.y + side, 2.4f, 2.2f, paint);
    }

    private SKPath Trace(Vector2 size)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(At(-0.02f, bends, size).ToSkia());
        for (var way = 0f; way <= 1.02f; way += 0.01f) path.LineTo(At(way, bends, size).ToSkia());
        return path.Detach();
    }
}
