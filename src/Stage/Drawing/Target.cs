using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// An image to draw on and to show as often as you like: fog that is wiped away, a panel that seldom changes. Its detail is
/// the share of the screen's pixels that it has.
/// </summary>
public sealed class Target(Vector2 size, float detail = 1) : IDisposable
{
    public Vector2 size { get; } = size;

    public float detail { get; } = detail;

    /// <summary>Whether nothing is on it: it was never drawn, or the device that held it is gone.</summary>
    public bool isEmpty => print == null || print.page.isGone;

    internal Print? print { get; set; }

    /// <summary>Writes the image into a PNG file.</summary>
    public void Save(Stream file)
    {
        using var image = print!.page.Show().ToRasterImage(ensurePixelData: true);
        using var data = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        data.SaveTo(file);
    }

    public void Dispose() => print?.page.Dispose();
}
