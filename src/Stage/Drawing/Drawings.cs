using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// Keeps drawings as images, one for each size and scale. Beyond its limit of memory it forgets what was not shown lately.
/// </summary>
internal sealed class Drawings(Pages pages)
{
    private const long MostBytes = 128 << 20;

    private readonly Dictionary<(IDrawing drawing, float width, float height, float scale), Entry> entries = [];
    private long bytes;
    private int frame;

    private sealed class Entry(Print print)
    {
        public readonly Print print = print;
        public int lastFrame;
    }

    /// <summary>Starts a frame.</summary>
    public void Tidy()
    {
        frame++;
        if (bytes <= MostBytes) return;
        foreach (var (key, entry) in entries)
        {
            if (entry.lastFrame >= frame - 2) continue;
            entry.print.page.Dispose();
            entries.Remove(key);
        }
        bytes = entries.Values.Sum(entry => (long)entry.print.page.bytes);
    }

    public Print Get(IDrawing drawing, Vector2 size, float scale)
    {
        var key = (drawing, size.x, size.y, scale);
        if (!entries.TryGetValue(key, out var entry) || entry.print.page.isGone)
        {
            entries[key] = entry = new(Draw(drawing, size, scale));
            bytes += entry.print.page.bytes;
        }
        entry.lastFrame = frame;
        return entry.print;
    }

    private Print Draw(IDrawing drawing, Vector2 size, float scale)
    {
        var whole = size + new Vector2(drawing.margin, drawing.margin) * 2;
        scale = MathF.Min(scale, pages.largestSide / (MathF.Max(whole.x, whole.y) + 1));
        var pixels = whole * scale;
        var page = pages.Create((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        page.Put(SKRectI.Create(page.size), canvas =>
        {
            canvas.Scale(scale);
            canvas.Translate(drawing.margin, drawing.margin);
            drawing.Draw(canvas, size);
        });
        return new(page, scale, SKRect.Create(pixels.x, pixels.y), null);
    }
}
