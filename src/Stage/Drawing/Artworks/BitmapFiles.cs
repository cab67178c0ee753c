using System.Collections.Concurrent;
using KX;
using KX.Content;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>Bitmap pictures that aren't part of the game, such as photos that players put on their maps. They are found by their ids.</summary>
public static class BitmapFiles
{
    /// <summary>The maximum number of pixels to decode from a photo. More would take too long.</summary>
    private const int MaxPixels = 32_000_000;

    private static readonly ConcurrentDictionary<PictureId, byte[]> files = [];

    public static void Add(PictureId id, byte[] file) => files.TryAdd(id, file);

    /// <summary>
    /// Converts a photo to PNG, and scales it down if a side is longer than <paramref name="longestSide"/>. Returns null if the photo can't be read,
    /// or has too many pixels to be decoded.
    /// </summary>
    public static byte[]? ToPng(byte[] file, int longestSide)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec == null) return null;
        var share = float.Min(1, (float)longestSide / int.Max(codec.Info.Width, codec.Info.Height));
        var size = codec.GetScaledDimensions(share); // some formats can be decoded at a smaller size
        if ((long)size.Width * size.Height > MaxPixels) return null;
        using var whole = new SKBitmap(new(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (codec.GetPixels(whole.Info, whole.GetPixels()) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) return null;
        share = float.Min(1, (float)longestSide / int.Max(size.Width, size.Height));
        using var small = whole.Resize(new SKSizeI(int.Max(1, (int)(size.Width * share)), int.Max(1, (int)(size.Height * share))),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return small?.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>Returns null if there is no file with this id. Throws when the file is damaged.</summary>
    internal static Artwork? Read(PictureId id) => files.TryGetValue(id, out var file) ? Read(file) : null;

    /// <param name="place">The size of the picture, into which the photo is fitted at the bottom centre; null for the photo's own size.</param>
    internal static Artwork Read(byte[] file, Vector2? place = null)
    {
        using var image = SKImage.FromEncodedData(file) ?? throw new InvalidDataException("It is damaged");
        var own = new Vector2(image.Width, image.Height);
        var size = place ?? own;
        var drawn = own * MathF.Min(size.x / own.x, size.y / own.y);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, size.x, size.y));
        canvas.DrawImage(image, SKRect.Create((size.x - drawn.x) / 2, size.y - drawn.y, drawn.x, drawn.y),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new(size, [], [new(recorder.EndRecording())]);
    }
}
