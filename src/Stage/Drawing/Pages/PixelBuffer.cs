using SkiaSharp;

namespace Stage.Drawing;

/// <summary>The pixels of a surface in memory, row by row. Their address can change when Skia draws on the surface.</summary>
internal readonly unsafe record struct PixelBuffer(nint first, int stride, int width, int height)
{
    /// <summary>Returns null for a surface on a graphics card or in another pixel format than our own images.</summary>
    public static PixelBuffer? Of(SKSurface? surface)
    {
        using var pixels = surface?.PeekPixels();
        if (pixels == null || pixels.ColorType != SKImageInfo.PlatformColorType) return null;
        return new(pixels.GetPixels(), pixels.RowBytes / sizeof(uint), pixels.Width, pixels.Height);
    }

    public uint* At(int x, int y) => (uint*)first + (nint)y * stride + x;
}
