using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>The ground of a <see cref="MeadowComponent"/>: a piece of grass with earth below its edge.</summary>
internal sealed record MeadowSurface : IDrawing
{
    /// <summary>The height of the earth, relative to the whole picture.</summary>
    private const float Depth = 0.16f;

    private static readonly Color grass = Color.Parse("#8fb05c"), light = Color.Parse("#a5c56e"), blade = Color.Parse("#6c9142"),
        earth = Color.Parse("#a0663c");

    private static readonly Color[] petals = [Color.Parse("#fff6e0"), Color.Parse("#ffcf4a"), Color.Parse("#f28ab2")];

    /// <summary>The positions of plants, relative to the size. They are near the edge, to leave the middle free.</summary>
    private static readonly Vector2[] tufts
        = [new(0.1f, 0.4f), new(0.2f, 0.62f), new(0.34f, 0.74f), new(0.62f, 0.76f), new(0.8f, 0.62f), new(0.9f, 0.38f), new(0.72f, 0.14f)];

    public float margin => Theme.line;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var (top, depth) = (new Rect(0, 0, size.x, size.y * (1 - Depth)), size.y * Depth);
        Dig(Theme.outline, Theme.line);
        Dig(earth, 0);
        Fill(top, Theme.outline, Theme.line);
        Fill(top, grass);
        Fill(new(size.x * 0.2f, top.height * 0.1f, size.x * 0.5f, top.height * 0.42f), light);
        foreach (var (index, position) in tufts.Index()) Grow(new(position.x * size.x, position.y * size.y), petals[index % petals.Length]);

        void Dig(Color color, float border)
        {
            Fill(top with { y = depth }, color, border);
            using var paint = MakePaint(color);
            canvas.DrawRect(-border, top.height / 2, size.x + 2 * border, depth, paint);
        }

        void Fill(Rect oval, Color color, float border = 0)
        {
            using var paint = MakePaint(color);
            canvas.DrawOval(oval.center.x, oval.center.y, oval.width / 2 + border, oval.height / 2 + border, paint);
        }

        void Grow(Vector2 position, Color petal)
        {
            using var paint = MakePaint(blade);
            paint.IsStroke = true;
            paint.StrokeWidth = 3;
            paint.StrokeCap = SKStrokeCap.Round;
            foreach (var lean in (float[])[-7, 0, 6]) canvas.DrawLine(position.x, position.y, position.x + lean, position.y - 11, paint);
            using var flower = MakePaint(petal);
            canvas.DrawCircle(position.x + 6, position.y - 13, 4, flower);
        }
    }

    private static SKPaint MakePaint(Color color) => new() { IsAntialias = true, Color = color.ToSkia() };
}
