using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// An image to draw on and to show as often as you like: fog that is wiped away, a panel that seldom changes. Its detail is the share of the screen's
/// pixels that it has.
/// </summary>
public sealed class Target(Vector2 size, float detail = 1) : IDisposable
{
    public Vector2 size { get; } = size;

    public float detail { get; } = detail;

    /// <summary>Whether nothing is on it: it was never drawn, or the device that held it is gone.</summary>
    public bool isEmpty => print == null || print.page.isGone;

    internal Print? print { get; set; }

    /// <summary>Takes a copy of the image, which stays whatever becomes of this one. That can make a frame wait for the graphics card.</summary>
    public Photo Develop()
    {
        var page = print!.page;
        using var pixels = new SKBitmap(new(page.size.Width, page.size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        page.Show().ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        return new(SKImage.FromBitmap(pixels));
    }

    public void Dispose() => print?.page.Dispose();
}
