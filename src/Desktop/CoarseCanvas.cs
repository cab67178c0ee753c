using SkiaSharp;

namespace Desktop;

/// <summary>Lets a frame be drawn with fewer pixels than the window has, and enlarges it: for machines that find it hard to draw.</summary>
public sealed class CoarseCanvas : IDisposable
{
    private SKSurface? surface;
    private SKSizeI size;
    private SKCanvas? window;

    /// <summary>With full detail it gives the window's own canvas.</summary>
    public SKCanvas Begin(SKCanvas canvas, int width, int height, float detail)
    {
        window = detail < 1 ? canvas : null;
        if (window == null) return canvas;
        var needed = new SKSizeI((int)MathF.Ceiling(width * detail), (int)MathF.Ceiling(height * detail));
        if (surface == null || size != needed) Resize(needed);
        return surface!.Canvas;
    }

    public void End()
    {
        if (window == null) return;
        using var image = surface!.Snapshot();
        window.ResetMatrix();
        window.DrawImage(image, new SKRect(0, 0, window.DeviceClipBounds.Width, window.DeviceClipBounds.Height), new SKSamplingOptions(SKFilterMode.Linear));
    }

    public void Dispose() => surface?.Dispose();

    private void Resize(SKSizeI needed)
    {
        Dispose();
        size = needed;
        var info = new SKImageInfo(needed.Width, needed.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        surface = window!.Context is { } context ? SKSurface.Create(context, budgeted: false, info) : SKSurface.Create(info);
    }
}
