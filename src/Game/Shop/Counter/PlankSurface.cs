using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Shop;

/// <summary>A thick board seen slightly from above, on which goods stand. Its edge casts a shadow below.</summary>
internal sealed record PlankSurface(Color color) : IDrawing
{
    /// <summary>The height of the front edge, relative to the whole board.</summary>
    private const float Edge = 0.3f;

    private const float Radius = 5, Fall = 9;

    public float margin => 24;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var (pale, dark) = (Color.Lerp(color, Theme.chalk, 0.48f), Color.Lerp(color, Theme.outline, 0.3f));
        using var paint = new SKPaint { IsAntialias = true };
        DrawShadow(canvas, size);
        Fill(paint, canvas, new(0, 0, size.x, size.y), Theme.outline);
        var top = new Rect(Theme.line, Theme.line, size.x - 2 * Theme.line, size.y * (1 - Edge) - 2 * Theme.line);
        Fill(paint, canvas, top with { height = size.y - 2 * Theme.line }, dark);
        using (var light = SKShader.CreateLinearGradient(new(0, top.y), new(0, top.yMax), [Color.Lerp(pale, color, 0.6f).ToSkia(), pale.ToSkia()],
            SKShaderTileMode.Clamp))
        {
            paint.Shader = light;
            Fill(paint, canvas, top, Color.white);
            paint.Shader = null;
        }
        DrawGrain(canvas, top, Color.Lerp(color, Theme.outline, 0.25f).WithAlpha(0.35f));
        Fill(paint, canvas, new(top.x, top.yMax - 1.5f, top.width, 3), Color.Lerp(pale, Theme.chalk, 0.5f));
    }

    private static void Fill(SKPaint paint, SKCanvas canvas, Rect bounds, Color color)
    {
        paint.Color = color.ToSkia();
        canvas.DrawRoundRect(bounds.x, bounds.y, bounds.width, bounds.height, Radius, Radius, paint);
    }

    private static void DrawShadow(SKCanvas canvas, Vector2 size)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Fall / 2);
        using var shadow = new SKPaint { IsAntialias = true, Color = Theme.outline.WithAlpha(0.5f).ToSkia(), MaskFilter = blur };
        canvas.DrawRoundRect(Fall / 3, Fall, size.x, size.y, Radius, Radius, shadow);
    }

    /// <summary>Draws the wood grain as a few long strokes, which are always the same for a given size.</summary>
    private static void DrawGrain(SKCanvas canvas, Rect top, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, StrokeCap = SKStrokeCap.Round, Color = color.ToSkia() };
        const int Strokes = 5;
        for (var i = 0; i < Strokes; i++)
        {
            var (start, y) = (top.x + top.width * (0.04f + 0.19f * i), top.y + top.height * (0.3f + 0.42f * (i * 2 % 3) / 2));
            canvas.DrawLine(start, y, start + top.width * (0.08f + 0.05f * (i % 3)), y, paint);
        }
    }
}
