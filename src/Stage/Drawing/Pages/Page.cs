using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An image in memory or on the graphics card that can be drawn on and drawn from. Get it from <see cref="Pages"/>.</summary>
internal sealed class Page(Pages pages, SKSurface surface, SKSizeI size, bool isKept) : IDisposable
{
    /// <summary>What Skia needs for each page beside its pixels. Of thousands of small pages it is the larger part.</summary>
    private const int Overhead = 6000;

    private static int opened;

    private SKImage? image;
    private PixelGrid? grid;

    public SKSizeI size { get; } = size;

    public int bytes => size.Width * size.Height * 4 + Overhead;

    public bool isInMemory { get; } = pages.areInMemory;

    public bool isKept { get; } = isKept;

    /// <summary>Whether the page is lost. Whoever holds it then draws it anew.</summary>
    public bool isGone { get; private set; }

    /// <summary>The frame in which it was last seen.</summary>
    public int lastShown { get; private set; } = pages.frame;

    /// <summary>A number that stands for what is on the page now, and for nothing else that is or was on any page.</summary>
    public int content { get; private set; } = ++opened;

    /// <summary>
    /// Notes that the page is a part of this frame. That is so even if nothing is painted: what rests on the screen is never read, and is seen all
    /// the same.
    /// </summary>
    public void See() => lastShown = pages.frame;

    /// <summary>The pixels of the page, where no graphics card holds them.</summary>
    public PixelGrid Read() => grid ??= PixelGrid.Of(surface)!.Value;

    /// <summary>The content of the page as an image.</summary>
    public SKImage Show() => image ??= surface.Snapshot();

    /// <summary>Takes the page to draw on it. The image from before must go first, or the whole page would be copied.</summary>
    public SKCanvas Open()
    {
        image?.Dispose();
        (image, grid, content) = (null, null, ++opened);
        return surface.Canvas;
    }

    public void Put(Sketch sketch, SKRectI part, SKPointI place)
    {
        using var image = sketch.Finish();
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        Open().DrawImage(image, part, SKRect.Create(place, part.Size), SKSamplingOptions.Default, replace);
    }

    public void Dispose()
    {
        if (isGone) return;
        isGone = true;
        image?.Dispose();
        surface.Dispose();
    }
}
