using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A copy of a <see cref="Target"/>'s image, to be shown or saved.</summary>
public sealed class Photo : IDrawing
{
    private readonly SKImage image;

    internal Photo(SKImage image) => this.image = image;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
        => canvas.DrawImage(image, SKRect.Create(size.x, size.y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    /// <summary>Returns the image as the content of a PNG file.</summary>
    public byte[] ToPng()
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return data.ToArray();
    }
}
