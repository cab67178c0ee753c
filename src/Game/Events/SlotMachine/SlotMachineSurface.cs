using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Events.SlotMachine;

/// <summary>The cabinet of the slot machine, with windows in front of the reels.</summary>
internal sealed record SlotMachineSurface : IDrawing
{
    /// <summary>The area of all reel windows together, relative to the size of the machine.</summary>
    private const float Left = 0.1f, Top = 0.27f, Width = 0.8f, Height = 0.52f;

    private const float Gap = 0.024f;

    private static readonly Color red = Color.Parse("#b8402c"), darkRed = Color.Parse("#8a2c20"), brass = Color.Parse("#f2c14e"),
        darkBrass = Color.Parse("#c08a2a"), cream = Color.Parse("#fff3d8");

    public float margin => 8;

    /// <summary>The area of the window in front of a reel.</summary>
    public static Rect GetWindow(Rect body, int reel, int reels)
    {
        var width = (Width - Gap * (reels - 1)) / reels;
        return new(body.x + body.width * (Left + reel * (width + Gap)), body.y + body.height * Top, body.width * width, body.height * Height);
    }

    /// <summary>The position of a lamp on the arch.</summary>
    /// <param name="share">The position along the arch, from 0 on the left to 1 on the right.</param>
    public static Vector2 GetLamp(Rect body, float share)
    {
        var (sin, cos) = MathF.SinCos(MathF.PI * (0.14f + 0.72f * share));
        return new(body.center.x - cos * body.width * 0.44f, body.y + body.height * (0.275f - 0.205f * sin));
    }

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        var (width, height) = (size.x, size.y);
        foreach (var foot in (float[])[0.1f, 0.78f])
            Box(canvas, paint, new(width * foot, height * 0.93f, width * 0.12f, height * 0.07f), 6, darkBrass);
        using (var body = Shape(width, height * 0.95f))
        {
            Fill(paint, red);
            canvas.DrawPath(body, paint);
            canvas.Save();
            canvas.ClipPath(body, antialias: true);
            Fill(paint, darkRed);
            canvas.DrawRect(width * 0.93f, 0, width, height, paint);
            canvas.DrawRect(0, height * 0.885f, width, height, paint);
            canvas.Restore();
            Line(paint, Theme.outline, 5);
            canvas.DrawPath(body, paint);
        }
        Box(canvas, paint, new(width * (Left - 0.035f), height * (Top - 0.035f), width * (Width + 0.07f), height * (Height + 0.07f)), 16, brass);
        for (var reel = 0; reel < 3; reel++) Box(canvas, paint, GetWindow(new(0, 0, width, height), reel, 3), 8, cream);
        Line(paint, Color.white.WithAlpha(0.55f), 5);
        canvas.DrawLine(width * 0.055f, height * 0.36f, width * 0.055f, height * 0.5f, paint);
        Box(canvas, paint, new(width * 0.3f, height * 0.845f, width * 0.4f, height * 0.06f), 8, Theme.outline); // the opening for prizes
    }

    /// <summary>The outline of the machine, with straight walls and an arch on top.</summary>
    private static SKPath Shape(float width, float height)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(width * 0.02f, height);
        path.LineTo(width * 0.02f, height * 0.3f);
        path.CubicTo(new(width * 0.04f, -height * 0.09f), new(width * 0.96f, -height * 0.09f), new(width * 0.98f, height * 0.3f));
        path.LineTo(width * 0.98f, height);
        path.Close();
        return path.Detach();
    }

    private static void Box(SKCanvas canvas, SKPaint paint, Rect bounds, float radius, Color color)
    {
        Fill(paint, color);
        canvas.DrawRoundRect(bounds.ToSkia(), radius, radius, paint);
        Line(paint, Theme.outline, Theme.line);
        canvas.DrawRoundRect(bounds.ToSkia(), radius, radius, paint);
    }

    private static void Fill(SKPaint paint, Color color) => (paint.IsStroke, paint.Color) = (false, color.ToSkia());

    private static void Line(SKPaint paint, Color color, float width)
        => (paint.IsStroke, paint.StrokeWidth, paint.Color) = (true, width, color.ToSkia());
}

/// <summary>The shading of a reel, which is darker at the top and bottom.</summary>
internal sealed record ReelShade : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var (dark, none) = (Theme.outline.ToSkia(0.72f), Theme.outline.ToSkia(0));
        using var shader = SKShader.CreateLinearGradient(default, new(0, size.y), [dark, none, none, dark], [0, 0.34f, 0.66f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(new(0, 0, size.x, size.y), 8, 8, paint);
    }
}
