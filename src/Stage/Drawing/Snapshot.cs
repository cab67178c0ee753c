using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>Renders into a bitmap instead of a window.</summary>
public static class Snapshot
{
    private const int GoodEnough = 85;

    /// <summary>Renders a screen of this size in units. The scale is in pixels per unit.</summary>
    public static SKBitmap Take(Action<Painter> draw, Vector2 size, Pictures pictures, float scale = 1)
    {
        var info = new SKImageInfo((int)MathF.Round(size.x * scale), (int)MathF.Round(size.y * scale), SKImageInfo.PlatformColorType,
            SKAlphaType.Premul);
        var bitmap = new SKBitmap(info);
        using var surface = SKSurface.Create(info, bitmap.GetPixels(), bitmap.RowBytes); // a surface as in a window, so that both look the same
        surface.Canvas.Clear();
        var painter = new Painter(pictures);
        painter.Begin(surface.Canvas, scale);
        draw(painter);
        painter.End();
        return bitmap;
    }

    /// <summary>Saves a lossless PNG, or a much smaller JPEG if the file's name ends in ".jpg".</summary>
    public static void Save(SKBitmap bitmap, string file)
    {
        var isSmall = Path.GetExtension(file) == ".jpg";
        using var stream = File.Create(file);
        bitmap.Encode(stream, isSmall ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, isSmall ? GoodEnough : 100);
    }
}
