using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// An image that is drawn seldom and shown often, such as the ground of a minimap. Detail is its resolution relative to the screen's.
/// </summary>
public sealed class Target(Vector2 size, float detail = 1) : IDisposable
{
    public Vector2 size { get; } = size;

    public float detail { get; } = detail;

    /// <summary>Whether there is nothing to show, because the image was never drawn or has been freed.</summary>
    public bool isEmpty => image == null || image.page.isFreed;

    internal AtlasImage? image { get; set; }

    /// <summary>Returns a copy of the image that later changes don't affect. The frame may have to wait for the graphics card.</summary>
    public Photo ToPhoto()
    {
        var page = image!.page;
        using var pixels = new SKBitmap(new(page.size.Width, page.size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        page.Show().ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        return new(SKImage.FromBitmap(pixels));
    }

    public void Dispose() => image?.page.Dispose();
}
