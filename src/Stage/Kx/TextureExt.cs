using SkiaSharp;

namespace KX;

public static class TextureExt
{
    /// <summary>A mirrored copy.</summary>
    public static SKImage MirrorTexture(this SKImage originalTexture, bool horizontal, bool vertical)
    {
        var (width, height) = (originalTexture.Width, originalTexture.Height);
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888));
        surface.Canvas.Scale(horizontal ? -1 : 1, vertical ? -1 : 1, width / 2f, height / 2f);
        surface.Canvas.DrawImage(originalTexture, 0, 0, SKSamplingOptions.Default);
        return surface.Snapshot();
    }
}
