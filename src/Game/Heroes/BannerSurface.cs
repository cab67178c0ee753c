using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Heroes;

/// <summary>A banner: heavy cloth that hangs from a pole.</summary>
internal sealed record BannerSurface(Color color) : IDrawing
{
    /// <summary>The height at the top for the pole, and at the bottom for the tips of the cloth.</summary>
    public const float Top = 26, Bottom = 30;

    /// <summary>The distance from the tips of the cloth to the content.</summary>
    public const float Seam = 12;

    private const int Tips = 7, Folds = 9;
    private const float Hem = 7, Thread = 4, Knob = 11;

    private static readonly Color gold = Color.Parse("#f2c14e"), wood = Color.Parse("#9a6a42");

    public float margin => 20;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var cloth = Cut(size);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6))
        using (var shadow = new SKPaint { Color = Theme.outline.WithAlpha(0.45f).ToSkia(), MaskFilter = blur })
        {
            canvas.Save();
            canvas.Translate(4, 9);
            canvas.DrawPath(cloth, shadow);
            canvas.Restore();
        }
        var ground = Color.Lerp(color, Theme.outline, 0.3f);
        paint.Color = ground.ToSkia();
        canvas.DrawPath(cloth, paint);
        canvas.Save();
        canvas.ClipPath(cloth, SKClipOperation.Intersect, true);
        Line(canvas, paint, cloth, gold, 2 * (Hem + Thread)); // twice as wide as visible, because the outer half of the line is clipped
        Line(canvas, paint, cloth, ground, 2 * Hem);
        DrawFolds(canvas, size);
        canvas.Restore();
        Line(canvas, paint, cloth, Theme.outline, Theme.line);
        DrawPole(canvas, size, paint);
    }

    private static SKPath Cut(Vector2 size)
    {
        using var path = new SKPathBuilder();
        var (left, right, end) = (8, size.x - 8, size.y - Bottom);
        path.MoveTo(left, Top / 2);
        path.LineTo(right, Top / 2);
        path.LineTo(right, end);
        var width = (right - left) / Tips;
        for (var i = 0; i < Tips; i++)
        {
            path.QuadTo(right - width * (i + 0.1f), end + Bottom * 0.6f, right - width * (i + 0.5f), end + Bottom);
            path.QuadTo(right - width * (i + 0.9f), end + Bottom * 0.6f, right - width * (i + 1), end);
        }
        path.Close();
        return path.Detach();
    }

    private static void DrawFolds(SKCanvas canvas, Vector2 size)
    {
        var (light, dark, none) = (Color.white.WithAlpha(0.13f).ToSkia(), Theme.outline.WithAlpha(0.2f).ToSkia(), SKColor.Empty);
        var width = size.x / Folds;
        for (var i = 0; i < Folds; i++)
        {
            var start = i * width + 9 * MathF.Sin(i * 2.4f);
            using var shader = SKShader.CreateLinearGradient(new(start, 0), new(start + width, 0), [none, light, none, dark, none],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawRect(start, 0, width, size.y, paint);
        }
    }

    private static void DrawPole(SKCanvas canvas, Vector2 size, SKPaint paint)
    {
        using var pole = new SKRoundRect(SKRect.Create(4, 5, size.x - 8, 14), 7);
        paint.IsStroke = false;
        paint.Color = wood.ToSkia();
        canvas.DrawRoundRect(pole, paint);
        paint.Color = Color.Lerp(wood, Theme.outline, 0.35f).ToSkia();
        canvas.DrawRect(10, 13, size.x - 20, 4, paint);
        paint.IsStroke = true;
        paint.StrokeWidth = Theme.line;
        paint.Color = Theme.outline.ToSkia();
        canvas.DrawRoundRect(pole, paint);
        foreach (var x in new[] { 6, size.x - 6 })
        {
            paint.IsStroke = false;
            paint.Color = gold.ToSkia();
            canvas.DrawCircle(x, 12, Knob, paint);
            paint.IsStroke = true;
            paint.Color = Theme.outline.ToSkia();
            canvas.DrawCircle(x, 12, Knob, paint);
        }
    }

    private static void Line(SKCanvas canvas, SKPaint paint, SKPath path, Color color, float width)
    {
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        paint.Color = color.ToSkia();
        canvas.DrawPath(path, paint);
    }
}
