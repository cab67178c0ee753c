using System.Collections.Concurrent;
using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A cache of drawings as images, one for each size and scale.</summary>
internal sealed class DrawingCache(Pages pages, ScaledImageCache scaledImageCache)
{
    /// <summary>The maximum number of prerendered images that wait to be shown. One of a landscape takes many megabytes.</summary>
    private const int MaxPrerendered = 8;

    /// <summary>Milliseconds after which a prerendered image that was never shown is dropped.</summary>
    private const long LongestWait = 60_000;

    /// <summary>Sizes are rounded to this many steps per unit.</summary>
    private const float Finest = 64;

    private readonly ConcurrentDictionary<Way, AtlasImage> images = [];

    /// <summary>Images rendered in advance and not shown yet. Code that needs one before it is ready waits for it.</summary>
    private readonly ConcurrentDictionary<Way, Lazy<PrerenderedImage>> prerendered = [];

    /// <summary>The keys of the prerendered images, oldest first, with the time in milliseconds at which each was finished.</summary>
    private readonly ConcurrentQueue<(Way way, long time)> prepared = [];

    /// <param name="size">Rounded, so that a tiny difference in size doesn't cause a new rendering.</param>
    private readonly record struct Way(IDrawing drawing, Vector2 size, float scale)
    {
        public Vector2 size { get; } = Vector2.Round(size * Finest) / Finest;
    }

    /// <param name="copy">The drawing in its final scale and colour, if those are known and there is no graphics card.</param>
    private sealed record PrerenderedImage(RasterSurface surface, RasterSurface? copy = null, float scale = 1, SKColor tint = default) : IDisposable
    {
        public void Dispose()
        {
            surface.Dispose();
            copy?.Dispose();
        }
    }

    public AtlasImage Get(IDrawing drawing, Vector2 size, float scale)
    {
        var way = new Way(drawing, size, scale);
        if (Find(way) is { } image) return image;
        foreach (var (other, old) in images)
            if (old.page.isFreed) images.TryRemove(other, out _);
        return images[way] = Draw(way);
    }

    public bool Has(IDrawing drawing, Vector2 size, float scale)
    {
        var way = new Way(drawing, size, scale);
        return Find(way) != null || (prerendered.TryGetValue(way, out var ahead) && ahead.IsValueCreated);
    }

    /// <summary>Draws something slow in advance. Thread-safe.</summary>
    /// <param name="seen">The exact scale and colour in which the drawing will be shown; null if they aren't known.</param>
    /// <param name="smaller">
    /// Other scales in which the drawing will be shown. Their images are usually scaled down from the first one, which is faster than drawing them.
    /// </param>
    public void Prepare(IDrawing drawing, Vector2 size, float scale, (float scale, SKColor tint)? seen = null, params float[] smaller)
    {
        var way = new Way(drawing, size, scale);
        var others = Array.ConvertAll(smaller, other => way with { scale = other });
        if (Find(way) == null) Keep(way, () => Render(way, seen, others));
        foreach (var other in others)
            if (Find(other) == null) Keep(other, () => new(Render(other)));
    }

    /// <summary>Drops prerendered images that were never shown, once they are too old or enough newer ones have been drawn.</summary>
    public void ForgetUnseen()
    {
        while (prepared.TryPeek(out var oldest) && (prepared.Count > MaxPrerendered || Environment.TickCount64 - oldest.time > LongestWait))
            if (prepared.TryDequeue(out oldest) && prerendered.TryRemove(oldest.way, out var forgotten) && forgotten.IsValueCreated)
                forgotten.Value.Dispose();
    }

    /// <summary>Renders an image in advance and stores it. If another thread is already drawing the same one, waits for it.</summary>
    private void Keep(Way way, Func<PrerenderedImage> render)
    {
        var own = new Lazy<PrerenderedImage>(render);
        var work = prerendered.GetOrAdd(way, own);
        try
        {
            _ = work.Value;
        }
        catch
        {
            prerendered.TryRemove(new(way, work)); // drawn again when it is shown
            throw;
        }
        if (work == own) prepared.Enqueue((way, Environment.TickCount64));
        ForgetUnseen();
    }

    private AtlasImage? Find(Way way) => images.TryGetValue(way, out var image) && !image.page.isFreed ? image : null;

    private AtlasImage Draw(Way way)
    {
        using var prerenderedImage = prerendered.TryRemove(way, out var ready) ? ready.Value : new(Render(way));
        var (pixels, scale) = Measure(way);
        var image = AtlasImage.Whole(pages.Create(prerenderedImage.surface), scale, pixels);
        if (prerenderedImage.copy != null && pages.areInMemory)
            scaledImageCache.Add(image, prerenderedImage.scale, prerenderedImage.tint, prerenderedImage.copy);
        return image;
    }

    private PrerenderedImage Render(Way way, (float scale, SKColor tint)? seen, Way[] smaller)
    {
        var rasterSurface = Render(way);
        var (pixels, scale) = Measure(way);
        var area = SKRect.Create(pixels.x, pixels.y);
        using var image = rasterSurface.Finish();
        foreach (var other in smaller)
            if (other != way && Find(other) == null) Keep(other, () => new(Shrink(image, area, other)));
        return seen is { } look && pages.areInMemory
            ? new(rasterSurface, ScaledImageCache.Draw(image, area, look.scale / scale, look.tint), look.scale / scale, look.tint)
            : new(rasterSurface);
    }

    private RasterSurface Shrink(SKImage image, SKRect area, Way way)
    {
        var (pixels, _) = Measure(way);
        var rasterSurface = new RasterSurface((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        rasterSurface.canvas.DrawImage(image, area, SKRect.Create(pixels.x, pixels.y),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return rasterSurface;
    }

    private RasterSurface Render(Way way)
    {
        var (pixels, scale) = Measure(way);
        var rasterSurface = new RasterSurface((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        rasterSurface.canvas.Scale(scale);
        rasterSurface.canvas.Translate(way.drawing.margin, way.drawing.margin);
        way.drawing.Draw(rasterSurface.canvas, way.size);
        return rasterSurface;
    }

    /// <summary>The size and scale of a drawing's image, limited by what the device allows.</summary>
    private (Vector2 pixels, float scale) Measure(Way way)
    {
        var whole = way.size + new Vector2(way.drawing.margin, way.drawing.margin) * 2;
        var scale = MathF.Min(way.scale, pages.largestSide / (MathF.Max(whole.x, whole.y) + 1));
        return (whole * scale, scale);
    }
}
