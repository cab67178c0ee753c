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

    /// <summary>Draws on a part of the page. That happens in memory first, so it looks the same on every device.</summary>
    public void Put(SKRectI part, Action<SKCanvas> draw)
    {
        using var memory = SKSurface.Create(new SKImageInfo(part.Width, part.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        memory.Canvas.Clear();
        draw(memory.Canvas);
        using var drawn = memory.Snapshot();
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        Open().DrawImage(drawn, part.Left, part.Top, SKSamplingOptions.Default, replace);
    }

    public void Dispose()
    {
        if (isGone) return;
        isGone = true;
        image?.Dispose();
        surface.Dispose();
    }
}
