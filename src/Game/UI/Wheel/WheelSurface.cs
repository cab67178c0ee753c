using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.UI.Wheel;

/// <summary>
/// A wheel with painted fields and a wooden rim. The width of each field corresponds to its chance. There are pegs between the fields.
/// </summary>
/// <param name="edges">The angle at which each field ends, clockwise from the top, where 1 is a full turn.</param>
internal sealed record WheelSurface(float[] edges, Color[] colors) : IDrawing
{
    /// <summary>Sizes relative to the radius.</summary>
    public const float Rim = 0.1f, Hub = 0.17f;

    private static readonly Color wood = Color.Parse("#9a6a42"), darkWood = Color.Parse("#7a4a2c"), brass = Color.Parse("#f2c14e");

    public float margin => 6;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var radius = size.x / 2;
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        canvas.Translate(radius, radius);
        Disc(canvas, paint, radius);
        Ring(canvas, paint, radius * (1 - Rim / 2), radius * Rim * 0.3f, darkWood);
        DrawFields(canvas, paint, radius * (1 - Rim));
        Ring(canvas, paint, radius * (1 - Rim), Theme.line, Theme.outline);
        foreach (var edge in edges) DrawPeg(canvas, paint, At(edge, radius * (1 - Rim / 2)), radius * Rim * 0.3f);
        Disc(canvas, paint, radius * Hub);
        Ring(canvas, paint, radius * Hub * 0.6f, 3, darkWood);
        DrawPeg(canvas, paint, default, radius * Hub * 0.35f);
    }

    /// <summary>A position relative to the centre of the wheel.</summary>
    /// <param name="turn">The angle in turns, clockwise from the top.</param>
    public static Vector2 At(float turn, float distance)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new(sin * distance, -cos * distance);
    }

    /// <summary>The start and end of a field, in turns from the top.</summary>
    public (float begin, float end) FindField(int index) => (index == 0 ? 0 : edges[index - 1], edges[index]);

    /// <summary>
    /// The index of the field at an angle. Because of rounding, the last field may end slightly before the top. The remaining gap counts as part of
    /// the last field.
    /// </summary>
    public int FindFieldAt(float turn) => int.Min(edges.Count(edge => edge <= turn), edges.Length - 1);

    private void DrawFields(SKCanvas canvas, SKPaint paint, float radius)
    {
        var whole = new SKRect(-radius, -radius, radius, radius);
        for (var i = 0; i < edges.Length; i++)
        {
            var (begin, end) = FindField(i);
            using var field = new SKPathBuilder();
            field.MoveTo(0, 0);
            field.ArcTo(whole, begin * 360 - 90, (end - begin) * 360, false);
            field.Close();
            using var area = field.Detach();
            paint.IsStroke = false;
            paint.Color = colors[i].ToSkia();
            canvas.DrawPath(area, paint);
        }
        paint.IsStroke = true;
        paint.StrokeWidth = 2.5f;
        foreach (var edge in edges.Where(edge => edge > 0)) // on an empty wheel, all edges are 0 and need no line
        {
            paint.Color = Theme.outline.WithAlpha(0.6f).ToSkia();
            canvas.DrawLine(default, At(edge, radius).ToSkia(), paint);
        }
        Ring(canvas, paint, radius * 0.97f, radius * 0.05f, Theme.outline.WithAlpha(0.18f)); // the shadow of the rim
    }

    private static void DrawPeg(SKCanvas canvas, SKPaint paint, Vector2 position, float radius)
    {
        paint.IsStroke = false;
        paint.Color = Theme.outline.ToSkia();
        canvas.DrawCircle(position.ToSkia(), radius + 2, paint);
        paint.Color = brass.ToSkia();
        canvas.DrawCircle(position.ToSkia(), radius, paint);
    }

    private static void Disc(SKCanvas canvas, SKPaint paint, float radius)
    {
        paint.IsStroke = false;
        paint.Color = wood.ToSkia();
        canvas.DrawCircle(0, 0, radius, paint);
        Ring(canvas, paint, radius - Theme.line / 2, Theme.line, Theme.outline);
    }

    private static void Ring(SKCanvas canvas, SKPaint paint, float radius, float width, Color color)
    {
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        paint.Color = color.ToSkia();
        canvas.DrawCircle(0, 0, radius, paint);
    }
}

/// <summary>Chooses the colours of fields, for the wheel and for a list beside it.</summary>
internal static class WheelColors
{
    /// <summary>The chance below which a field is golden.</summary>
    private const float Seldom = 0.025f;

    private static readonly Color gold = Color.Parse("#ffc83a");
    private static readonly Color[] paints = [.. new[] { "#c8553d", "#e9cf9f", "#4f8a86", "#d98e3f", "#7d9a4a" }.Select(Color.Parse)];

    public static bool IsSeldom(float chance) => chance is > 0 and < Seldom;

    public static Color[] Choose(IEnumerable<float> chances)
        => [.. chances.Select((chance, place) => IsSeldom(chance) ? gold : paints[place % paints.Length])];
}
