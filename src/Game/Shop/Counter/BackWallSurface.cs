using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Shop;

/// <summary>The wall behind the goods of a stall. It is dark, so that the goods stand out.</summary>
internal sealed record BackWallSurface : IDrawing
{
    private const float BoardWidth = 74, ShadowHeight = 190;

    private static readonly Color board = Color.Parse("#94603c"), other = Color.Parse("#8a5836"), gap = Color.Parse("#6a4028");

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        Fill(canvas, 0, size.x, size.y, board);
        var count = Math.Max(1, (int)MathF.Round(size.x / BoardWidth));
        var width = size.x / count;
        for (var i = 0; i < count; i++)
        {
            if (i % 2 == 1) Fill(canvas, i * width, width, size.y, other);
            Fill(canvas, i * width - 1.5f, 3, size.y, gap);
            DrawKnot(canvas, new((i + 0.3f + 0.4f * (i * 7 % 5) / 4) * width, size.y * (0.25f + 0.5f * (i * 11 % 7) / 6)));
        }
        DrawShadow(canvas, size);
    }

    private static void Fill(SKCanvas canvas, float left, float width, float height, Color color)
    {
        using var paint = new SKPaint { Color = color.ToSkia() };
        canvas.DrawRect(left, 0, width, height, paint);
    }

    private static void DrawKnot(SKCanvas canvas, Vector2 position)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, Color = gap.WithAlpha(0.5f).ToSkia() };
        canvas.DrawOval(position.x, position.y, 4, 9, paint);
        canvas.DrawOval(position.x, position.y, 9, 20, paint);
    }

    /// <summary>Draws the awning's shadow on the wall.</summary>
    private static void DrawShadow(SKCanvas canvas, Vector2 size)
    {
        SKColor[] shades = [Theme.outline.WithAlpha(0.55f).ToSkia(), Theme.outline.WithAlpha(0).ToSkia()];
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, ShadowHeight), shades, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.x, ShadowHeight, paint);
    }
}
