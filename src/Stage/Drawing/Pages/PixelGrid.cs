using SkiaSharp;

namespace Stage.Drawing;

/// <summary>The pixels of a surface in memory, row by row. They are gone with the surface, and can move when Skia draws on it.</summary>
internal readonly unsafe record struct PixelGrid(nint first, int stride, int width, int height)
{
    /// <summary>The pixels of a surface; null on a graphics card, and for pixels of another kind than those of our own images.</summary>
    public static PixelGrid? Of(SKSurface? surface)
    {
        using var pixels = surface?.PeekPixels();
        if (pixels == null || pixels.ColorType != SKImageInfo.PlatformColorType) return null;
        return new(pixels.GetPixels(), pixels.RowBytes / sizeof(uint), pixels.Width, pixels.Height);
    }

    public uint* At(int x, int y) => (uint*)first + (nint)y * stride + x;
}
