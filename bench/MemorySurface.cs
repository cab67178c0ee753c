using Desktop;
using SkiaSharp;

namespace Bench;

/// <summary>Pictures that nobody sees, drawn by the processor.</summary>
internal sealed class MemorySurface : IWindowSurface
{
    private SKSurface? surface;

    public SKCanvas Begin(int width, int height) => (surface ??= SKSurface.Create(new SKImageInfo(width, height))).Canvas;

    public void Present(SKRectI? part) { }

    public void Dispose() => surface?.Dispose();
}
