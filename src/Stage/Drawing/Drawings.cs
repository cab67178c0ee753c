using System.Collections.Concurrent;
using KX;

namespace Stage.Drawing;

/// <summary>Keeps drawings as images, one for each size and scale.</summary>
internal sealed class Drawings(Pages pages)
{
    /// <summary>A land takes some 10 MB, and what was drawn ahead may never be shown: its player has changed it, or gone elsewhere.</summary>
    private const int MostSketches = 8;

    private readonly ConcurrentDictionary<Way, Print> prints = [];

    /// <summary>Drawn ahead, and waiting to be shown for the first time.</summary>
    private readonly ConcurrentDictionary<Way, Sketch> sketches = [];

    /// <summary>The newest come last.</summary>
    private readonly ConcurrentQueue<Way> prepared = [];

    private readonly record struct Way(IDrawing drawing, Vector2 size, float scale);

    public Print Get(IDrawing drawing, Vector2 size, float scale)
    {
        var way = new Way(drawing, size, scale);
        if (Find(way) is { } print) return print;
        foreach (var (other, old) in prints)
            if (old.page.isGone) prints.TryRemove(other, out _);
        return prints[way] = Draw(way);
    }

    /// <summary>Draws what takes its time before it is shown. Any thread may do so.</summary>
    public void Prepare(IDrawing drawing, Vector2 size, float scale)
    {
        var way = new Way(drawing, size, scale);
        if (Find(way) != null || sketches.ContainsKey(way)) return;
        sketches[way] = Sketch(way);
        prepared.Enqueue(way);
        while (prepared.Count > MostSketches && prepared.TryDequeue(out var oldest))
            if (sketches.TryRemove(oldest, out var forgotten)) forgotten.Dispose();
    }

    private Print? Find(Way way) => prints.TryGetValue(way, out var print) && !print.page.isGone ? print : null;

    private Print Draw(Way way)
    {
        using var sketch = sketches.TryRemove(way, out var ready) ? ready : Sketch(way);
        var (pixels, scale) = Measure(way);
        return Print.Whole(pages.Create(sketch), scale, pixels);
    }

    private Sketch Sketch(Way way)
    {
        var (pixels, scale) = Measure(way);
        var sketch = new Sketch((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        sketch.canvas.Scale(scale);
        sketch.canvas.Translate(way.drawing.margin, way.drawing.margin);
        way.drawing.Draw(sketch.canvas, way.size);
        return sketch;
    }

    /// <summary>No image can be larger than the device allows.</summary>
    private (Vector2 pixels, float scale) Measure(Way way)
    {
        var whole = way.size + new Vector2(way.drawing.margin, way.drawing.margin) * 2;
        var scale = MathF.Min(way.scale, pages.largestSide / (MathF.Max(whole.x, whole.y) + 1));
        return (whole * scale, scale);
    }
}
