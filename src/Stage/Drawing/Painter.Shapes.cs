using System.Runtime.InteropServices;
using KX;
using SkiaSharp;

namespace Stage.Drawing;

// Texts and plain shapes.
public sealed partial class Painter
{
    private readonly SKPaint paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    private readonly SkiaList<SKPoint> corners = new();
    private readonly SkiaList<SKColor> cornerColors = new();
    private readonly List<SKPMColor> cellColors = [];

    /// <summary>Called just before each text is drawn, while its background can still be read.</summary>
    internal Action<TextBlock, Color, SKCanvas>? writes { private get; set; }

    /// <summary>A text in the rectangle that starts at the position and has the block's size.</summary>
    public void Draw(TextBlock text, Vector2 position, Color color)
    {
        if (text.letters is not { } letters) return;
        var half = text.size / 2;
        batch.Flush();
        canvas.SetMatrix(state.Place(position + half, Vector2.one));
        if (canvas.pixels is { } pixels) writes?.Invoke(text, color.WithAlpha(color.a * state.alpha), pixels);
        if (text.style.outline > 0) canvas.Draw(letters, new(-half.x, -half.y), Stroke(text.style.outlineColor, text.style.outline * 2));
        canvas.Draw(letters, new(-half.x, -half.y), Fill(color));
    }

    public void Fill(Rect rect, Color color, float radius = 0)
    {
        if (radius > 0) UseCanvas().Draw(Round(rect, radius), Fill(color));
        else UseCanvas().Draw(rect.ToSkia(), Fill(color));
    }

    /// <summary>A line along the rectangle's edge, centred on it.</summary>
    public void Stroke(Rect rect, Color color, float width, float radius = 0)
    {
        if (radius > 0) UseCanvas().Draw(Round(rect, radius), Stroke(color, width));
        else UseCanvas().Draw(rect.ToSkia(), Stroke(color, width));
    }

    /// <summary>A filled area of any shape. If the same area is shown for long, cache it on a <see cref="Target"/>.</summary>
    public void Area(SKPath area, Color color) => UseCanvas().Draw(area, Fill(color));

    /// <summary>The outline of an area of any shape.</summary>
    public void Outline(SKPath area, Color color, float width) => UseCanvas().Draw(area, Stroke(color, width));

    public void Line(ReadOnlySpan<Vector2> points, Color color, float width)
    {
        if (points.Length < 2) return;
        if (points.Length == 2)
        {
            UseCanvas().Draw(points[0].ToSkia(), points[1].ToSkia(), Stroke(color, width));
            return;
        }
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0].ToSkia());
        foreach (var point in points[1..]) builder.LineTo(point.ToSkia());
        using var path = builder.Detach();
        UseCanvas().Draw(path, Stroke(color, width));
    }

    /// <summary>Triangles with three points each and a colour for each point.</summary>
    public void Triangles(ReadOnlySpan<Vector2> points, ReadOnlySpan<Color> colors)
    {
        if (points.Length == 0) return;
        foreach (var point in points) corners.Add(point.ToSkia());
        foreach (var color in colors) cornerColors.Add(color.ToSkia()); // the paint has the opacity
        UseCanvas().Draw(corners.ToPaddedArray(), cornerColors.ToPaddedArray(), Fill(Color.white));
        corners.Clear();
        cornerColors.Clear();
    }

    /// <summary>
    /// Fills the rectangle with a grid of colours that blend smoothly into each other. The colours are given row by row, starting at the smallest y.
    /// Filling many pixels is slow, so draw on a <see cref="Target"/> with a low detail.
    /// </summary>
    public void Blend(ReadOnlySpan<Color> cells, int columns, Rect rect)
    {
        foreach (var color in cells) cellColors.Add(SKPMColor.PreMultiply(color.ToSkia())); // the paint has the opacity
        UseCanvas().Draw(CollectionsMarshal.AsSpan(cellColors), columns, rect.ToSkia(), Fill(Color.white));
        cellColors.Clear();
    }

    private SKPaint Fill(Color color)
    {
        (paint.Color, paint.IsStroke) = (color.ToSkia(state.alpha), false);
        return paint;
    }

    private SKPaint Stroke(Color color, float width)
    {
        (paint.Color, paint.IsStroke, paint.StrokeWidth) = (color.ToSkia(state.alpha), true, width);
        return paint;
    }
}
