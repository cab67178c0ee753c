using SkiaSharp;

namespace Desktop;

/// <summary>
/// Draws frames at a lower resolution than the window and enlarges them, for slow machines. Also keeps the last frame for windows that don't keep it
/// themselves, so that only changed parts have to be drawn.
/// </summary>
public sealed class UpscaledCanvas : IDisposable
{
    private SKSurface? surface;
    private SKSizeI size;
    private SKCanvas? window;
    private bool isWanted;

    /// <summary>Returns the canvas for a new frame. It is the window's own canvas, unless the frame is enlarged or kept.</summary>
    public SKCanvas Begin(SKCanvas canvas, int width, int height, float detail)
    {
        window = detail < 1 || isWanted ? canvas : null;
        isWanted = false;
        if (window == null) return canvas;
        var needed = new SKSizeI((int)MathF.Ceiling(width * detail), (int)MathF.Ceiling(height * detail));
        if (surface == null || size != needed) Resize(needed);
        return surface!.Canvas;
    }

    /// <summary>Returns the canvas with the last frame. If that frame wasn't kept, returns null, and the next frame is kept.</summary>
    public SKCanvas? Resume(SKCanvas canvas)
    {
        isWanted = window == null;
        if (isWanted) return null;
        window = canvas;
        return surface!.Canvas;
    }

    /// <param name="part">The only part of the frame that has changed; null for the whole frame.</param>
    /// <returns>The part of the window that has changed; null for the whole window.</returns>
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

    /// <summary>Converts the part to window pixels, with a margin, since enlarging blends neighbouring pixels.</summary>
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
