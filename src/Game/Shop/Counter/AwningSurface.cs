using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Shop;

/// <summary>The striped awning of a stall, with a scalloped edge.</summary>
internal sealed record AwningSurface : IDrawing
{
    private const float StripeWidth = 46, Slope = 16;

    /// <summary>The alternating colours of the stripes. The first and last stripe have the first colour.</summary>
    public (Color first, Color second) colors { get; init; } = (Color.Parse("#d8503a"), Color.Parse("#fff1d4"));

    public float margin => 20;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var count = (int)MathF.Round(size.x / StripeWidth) | 1;
        using var cloth = Cut(size, 0, count, count);
        DrawShadow(canvas, cloth);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        for (var i = 0; i < count; i++)
        {
            using var stripe = Cut(size, i, i + 1, count);
            paint.IsStroke = false;
            paint.Color = (i % 2 == 0 ? colors.first : colors.second).ToSkia();
            canvas.DrawPath(stripe, paint);
        }
        DrawLight(canvas, cloth, size);
        paint.IsStroke = true;
        paint.StrokeWidth = Theme.line;
        paint.Color = Theme.outline.ToSkia();
        canvas.DrawPath(cloth, paint);
    }

    /// <summary>The outline of one or more adjacent stripes.</summary>
    private static SKPath Cut(Vector2 size, int first, int end, int count)
    {
        using var path = new SKPathBuilder();
        var (top, hem, bottom) = (size.x - 2 * Slope, size.y * 0.62f, size.y);
        path.MoveTo(Slope + top * first / count, 0);
        path.LineTo(Slope + top * end / count, 0);
        path.LineTo(size.x * end / count, hem);
        for (var i = end - 1; i >= first; i--)
            path.CubicTo(size.x * (i + 0.95f) / count, bottom + 3, size.x * (i + 0.05f) / count, bottom + 3, size.x * i / count, hem);
        path.Close();
        return path.Detach();
    }

    private static void DrawShadow(SKCanvas canvas, SKPath cloth)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
        using var shadow = new SKPaint { IsAntialias = true, Color = Theme.outline.WithAlpha(0.5f).ToSkia(), MaskFilter = blur };
        canvas.Save();
        canvas.Translate(3, 10);
        canvas.DrawPath(cloth, shadow);
        canvas.Restore();
    }

    /// <summary>Draws the shading, which is lightest at the top and darkest just above the part that hangs down.</summary>
    private static void DrawLight(SKCanvas canvas, SKPath cloth, Vector2 size)
    {
        SKColor[] light = [Color.white.WithAlpha(0.22f).ToSkia(), SKColor.Empty, Theme.outline.WithAlpha(0.22f).ToSkia(),
            Theme.outline.WithAlpha(0.06f).ToSkia()];
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, size.y), light, [0, 0.4f, 0.61f, 0.66f], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(cloth, paint);
    }
}
