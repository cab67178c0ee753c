using SkiaSharp;

namespace Desktop;

/// <summary>
/// Lets a frame be drawn with fewer pixels than the window has, and enlarges it: for machines that find it hard to draw. It also keeps the
/// frame where the window doesn't, as long as only parts of it change.
/// </summary>
public sealed class CoarseCanvas : IDisposable
{
    private SKSurface? surface;
    private SKSizeI size;
    private SKCanvas? window;
    private bool isWanted;

    /// <summary>With full detail it gives the window's own canvas, unless somebody has just asked for the last frame.</summary>
    public SKCanvas Begin(SKCanvas canvas, int width, int height, float detail)
    {
        window = detail < 1 || isWanted ? canvas : null;
        isWanted = false;
        if (window == null) return canvas;
        var needed = new SKSizeI((int)MathF.Ceiling(width * detail), (int)MathF.Ceiling(height * detail));
        if (surface == null || size != needed) Resize(needed);
        return surface!.Canvas;
    }

    /// <summary>The canvas with the last frame on it. If there is none the next frame will be kept.</summary>
    public SKCanvas? Resume(SKCanvas canvas)
    {
        isWanted = window == null;
        if (isWanted) return null;
        window = canvas;
        return surface!.Canvas;
    }

    /// <param name="part">Nothing else has changed since the last frame.</param>
    /// <returns>What has changed in the window; nothing for all of it.</returns>
    public SKRectI? End(SKRectI? part = null)
    {
        if (window == null) return part;
        var whole = window.DeviceClipBounds;
        var changed = window.Context == null && part is { } changes ? Enlarge(changes, whole) : whole;
        using var image = surface!.Snapshot();
        window.Save();
        window.ResetMatrix();
        window.ClipRect(changed);
        window.DrawImage(image, (SKRect)whole, new SKSamplingOptions(SKFilterMode.Linear));
        window.Restore();
        return changed;
    }

    public void Dispose() => surface?.Dispose();

    /// <summary>The part with the pixels around it, into which it flows.</summary>
    private SKRectI Enlarge(SKRectI part, SKRectI whole)
    {
        var (x, y) = ((float)whole.Width / size.Width, (float)whole.Height / size.Height);
        part.Inflate(1, 1);
        return SKRectI.Ceiling(new(part.Left * x, part.Top * y, part.Right * x, part.Bottom * y), outwards: true);
    }

    private void Resize(SKSizeI needed)
    {
        Dispose();
        size = needed;
        var info = new SKImageInfo(needed.Width, needed.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        surface = window!.Context is { } context ? SKSurface.Create(context, budgeted: false, info) : SKSurface.Create(info);
    }
}
