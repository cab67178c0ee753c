using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An image that is drawn in memory even if there is a graphics card, so that it looks the same on every device.</summary>
internal sealed class RasterSurface : IDisposable
{
    private readonly SKSurface surface;
    private bool isReleased;

    public RasterSurface(int width, int height)
    {
        area = SKRectI.Create(width, height);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        canvas.Clear();
    }

    public SKRectI area { get; }

    public SKCanvas canvas => surface.Canvas;

    /// <summary>The pixels, to read and change.</summary>
    public SKPixmap Open() => surface.PeekPixels();

    public SKImage Finish() => surface.Snapshot();

    /// <summary>Hands the surface over to the caller, who then owns it.</summary>
    public SKSurface Release()
    {
        isReleased = true;
        return surface;
    }

    /// <summary>The alpha of each pixel, row by row.</summary>
    public byte[] ReadAlpha()
    {
        using var pixels = Open();
        return Array.ConvertAll(pixels.GetPixelSpan<uint>().ToArray(), pixel => (byte)(pixel >> 24));
    }

    /// <summary>The smallest rectangle around all pixels that are not empty.</summary>
    public SKRectI FindUsed()
    {
        using var pixels = Open();
        var all = pixels.GetPixelSpan<uint>();
        var (left, right, top, bottom) = (area.Width, 0, -1, 0);
        for (var y = 0; y < area.Height; y++)
        {
            var row = all.Slice(y * area.Width, area.Width);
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
        if (!isReleased) surface.Dispose();
    }
}
