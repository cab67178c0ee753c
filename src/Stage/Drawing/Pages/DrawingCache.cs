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

    private readonly ConcurrentDictionary<ImageKey, AtlasImage> images = [];

    /// <summary>Images rendered in advance and not shown yet. Code that needs one before it is ready waits for it.</summary>
    private readonly ConcurrentDictionary<ImageKey, Lazy<PrerenderedImage>> prerendered = [];

    /// <summary>The keys of the prerendered images, oldest first, with the time in milliseconds at which each was finished.</summary>
    private readonly ConcurrentQueue<(ImageKey way, long time)> prepared = [];

    /// <param name="size">Rounded, so that a tiny difference in size doesn't cause a new rendering.</param>
    private readonly record struct ImageKey(IDrawing drawing, Vector2 size, float scale)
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
        var imageKey = new ImageKey(drawing, size, scale);
        if (Find(imageKey) is { } image) return image;
        foreach (var (other, old) in images)
            if (old.page.isFreed) images.TryRemove(other, out _);
        return images[imageKey] = Draw(imageKey);
    }

    public bool Has(IDrawing drawing, Vector2 size, float scale)
    {
        var imageKey = new ImageKey(drawing, size, scale);
        return Find(imageKey) != null || (prerendered.TryGetValue(imageKey, out var ahead) && ahead.IsValueCreated);
    }

    /// <summary>Draws something slow in advance. Thread-safe.</summary>
    /// <param name="seen">The exact scale and colour in which the drawing will be shown; null if they aren't known.</param>
    /// <param name="smaller">
    /// Other scales in which the drawing will be shown. Their images are usually scaled down from the first one, which is faster than drawing them.
    /// </param>
    public void Prepare(IDrawing drawing, Vector2 size, float scale, (float scale, SKColor tint)? seen = null, params float[] smaller)
    {
        var imageKey = new ImageKey(drawing, size, scale);
        var others = Array.ConvertAll(smaller, other => imageKey with { scale = other });
        if (Find(imageKey) == null) Keep(imageKey, () => Render(imageKey, seen, others));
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
    private void Keep(ImageKey imageKey, Func<PrerenderedImage> render)
    {
        var own = new Lazy<PrerenderedImage>(render);
        var work = prerendered.GetOrAdd(imageKey, own);
        try
        {
            _ = work.Value;
        }
        catch
        {
            prerendered.TryRemove(new(imageKey, work)); // drawn again when it is shown
            throw;
        }
        if (work == own) prepared.Enqueue((imageKey, Environment.TickCount64));
        ForgetUnseen();
    }

    private AtlasImage? Find(ImageKey imageKey) => images.TryGetValue(imageKey, out var image) && !image.page.isFreed ? image : null;

    private AtlasImage Draw(ImageKey imageKey)
    {
        using var prerenderedImage = prerendered.TryRemove(imageKey, out var ready) ? ready.Value : new(Render(imageKey));
        var (pixels, scale) = Measure(imageKey);
        var image = AtlasImage.Whole(pages.Create(prerenderedImage.surface), scale, pixels);
        if (prerenderedImage.copy != null && pages.areInMemory)
            scaledImageCache.Add(image, prerenderedImage.scale, prerenderedImage.tint, prerenderedImage.copy);
        return image;
    }

    private PrerenderedImage Render(ImageKey imageKey, (float scale, SKColor tint)? seen, ImageKey[] smaller)
    {
        var rasterSurface = Render(imageKey);
        var (pixels, scale) = Measure(imageKey);
        var area = SKRect.Create(pixels.x, pixels.y);
        using var image = rasterSurface.Finish();
        foreach (var other in smaller)
            if (other != imageKey && Find(other) == null) Keep(other, () => new(Shrink(image, area, other)));
        return seen is { } look && pages.areInMemory
            ? new(rasterSurface, ScaledImageCache.Draw(image, area, look.scale / scale, look.tint), look.scale / scale, look.tint)
            : new(rasterSurface);
    }

    private RasterSurface Shrink(SKImage image, SKRect area, ImageKey imageKey)
    {
        var (pixels, _) = Measure(imageKey);
        var rasterSurface = new RasterSurface((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        rasterSurface.canvas.DrawImage(image, area, SKRect.Create(pixels.x, pixels.y),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return rasterSurface;
    }

    private RasterSurface Render(ImageKey imageKey)
    {
        var (pixels, scale) = Measure(imageKey);
        var rasterSurface = new RasterSurface((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y));
        rasterSurface.canvas.Scale(scale);
        rasterSurface.canvas.Translate(imageKey.drawing.margin, imageKey.drawing.margin);
        imageKey.drawing.Draw(rasterSurface.canvas, imageKey.size);
        return rasterSurface;
    }

    /// <summary>The size and scale of a drawing's image, limited by what the device allows.</summary>
    private (Vector2 pixels, float scale) Measure(ImageKey imageKey)
    {
        var whole = imageKey.size + new Vector2(imageKey.drawing.margin, imageKey.drawing.margin) * 2;
        var scale = MathF.Min(imageKey.scale, pages.largestSide / (MathF.Max(whole.x, whole.y) + 1));
        return (whole * scale, scale);
    }
}
