using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An image in memory or on the graphics card that can be drawn on and drawn from. Get it from <see cref="Pages"/>.</summary>
internal sealed class Page(Pages pages, SKSurface surface, SKSizeI size, bool isKept) : IDisposable
{
    private SKImage? image;

    public SKSizeI size { get; } = size;

    public int bytes => size.Width * size.Height * 4;

    public bool isKept { get; } = isKept;

    /// <summary>Whoever holds a page draws it anew when this says so.</summary>
    public bool isGone { get; private set; }

    /// <summary>The frame in which it was last drawn from.</summary>
    public int lastShown { get; private set; } = pages.frame;

    /// <summary>What is on the page now.</summary>
    public SKImage Show()
    {
        lastShown = pages.frame;
        return image ??= surface.Snapshot();
    }

    /// <summary>Takes the page to draw on it. The image from before must go first, or the whole page would be copied.</summary>
    public SKCanvas Open()
    {
        image?.Dispose();
        image = null;
        return surface.Canvas;
    }

    /// <summary>
    /// Draws on a part of the page, and returns how much of it is used, with a border of one empty pixel if there is room.
    /// It is drawn in memory first, so it looks the same on every device.
    /// </summary>
    public SKRectI Put(SKRectI part, Action<SKCanvas> draw)
    {
        using var memory = SKSurface.Create(new SKImageInfo(part.Width, part.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        memory.Canvas.Clear();
        draw(memory.Canvas);
        using var drawn = memory.Snapshot();
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        Open().DrawImage(drawn, part.Left, part.Top, SKSamplingOptions.Default, replace);
        using var pixels = memory.PeekPixels();
        var used = SKRectI.Inflate(FindUsed(pixels.GetPixelSpan<uint>(), part.Width), 1, 1);
        used.Offset(part.Left, part.Top);
        return SKRectI.Intersect(used, part);
    }

    /// <summary>The smallest rectangle around all pixels that are not empty.</summary>
    private static SKRectI FindUsed(ReadOnlySpan<uint> pixels, int width)
    {
        var (left, right, top, bottom) = (width, 0, -1, 0);
        for (var y = 0; y * width < pixels.Length; y++)
        {
            var row = pixels.Slice(y * width, width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            if (top < 0) top = y;
            bottom = y + 1;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
        }
        return top < 0 ? default : new(left, top, right, bottom);
    }

    public void Dispose()
    {
        if (isGone) return;
        isGone = true;
        image?.Dispose();
        surface.Dispose();
    }
}
