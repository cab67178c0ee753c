using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An offscreen image, in memory or on the graphics card. Get it from <see cref="Pages"/>.</summary>
internal sealed class Page(Pages pages, SKSurface surface, SKSizeI size, bool isKept) : IDisposable
{
    /// <summary>
    /// Skia's overhead per page in bytes, on top of the pixels. Thousands of small pages take more memory for this than for their pixels.
    /// </summary>
    private const int Overhead = 6000;

    private static int opened;

    private SKImage? image;
    private PixelBuffer? buffer;

    public SKSizeI size { get; } = size;

    public int bytes => size.Width * size.Height * 4 + Overhead;

    public bool isInMemory { get; } = pages.areInMemory;

    public bool isKept { get; } = isKept;

    /// <summary>Whether the page has been freed, so that its image has to be drawn on a new page.</summary>
    public bool isFreed { get; private set; }

    /// <summary>The number of the last frame that used the page.</summary>
    public int lastShown { get; private set; } = pages.frame;

    /// <summary>Identifies the current content of the page. No other content of any page has the same number.</summary>
    public int content { get; private set; } = ++opened;

    /// <summary>
    /// Marks the page as used in this frame. Must also be called if the frame is only hashed to find changes, or else visible pages could be freed.
    /// </summary>
    public void See() => lastShown = pages.frame;

    /// <summary>The page's pixels. The page must be in memory.</summary>
    public PixelBuffer Read() => buffer ??= PixelBuffer.Of(surface)!.Value;

    /// <summary>The content of the page as an image.</summary>
    public SKImage Show() => image ??= surface.Snapshot();

    /// <summary>Returns the canvas to draw on. Disposes of the old snapshot first, or Skia would copy the whole page.</summary>
    public SKCanvas Open()
    {
        image?.Dispose();
        (image, buffer, content) = (null, null, ++opened);
        return surface.Canvas;
    }

    public void Put(RasterSurface rasterSurface, SKRectI part, SKPointI place)
    {
        using var image = rasterSurface.Finish();
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        Open().DrawImage(image, part, SKRect.Create(place, part.Size), SKSamplingOptions.Default, replace);
    }

    public void Dispose()
    {
        if (isFreed) return;
        isFreed = true;
        image?.Dispose();
        surface.Dispose();
    }
}
