using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>In which way a picture is drawn into pixels.</summary>
internal readonly record struct PrintKind(float scale, bool isMirrored, Look look);

/// <summary>Draws artworks into pixels, once for each scale and look, and puts them on the pages of an atlas.</summary>
internal sealed class Printer(Pages pages)
{
    private static readonly SKColorFilter grey = SKColorFilter.CreateColorMatrix(
    [
        0.24f, 0.46f, 0.10f, 0, 0.08f,
        0.24f, 0.46f, 0.10f, 0, 0.08f,
        0.24f, 0.46f, 0.10f, 0, 0.08f,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>Empty pixels on every side, so that turned pictures have smooth edges and neighbours don't shine through.</summary>
    private const int Border = 1;

    private const int MostThatMayWait = 8;

    private readonly Atlas atlas = new(pages);
    private int frame;
    private int drawnInFrame;

    /// <summary>
    /// Asked for each picture that could wait. While the view of a world zooms, hundreds of pictures want another scale at
    /// once: a few in each frame are enough.
    /// </summary>
    public bool HasTime()
    {
        if (frame != pages.frame) (frame, drawnInFrame) = (pages.frame, 0);
        return drawnInFrame++ < MostThatMayWait;
    }

    public Print Draw(Artwork artwork, PrintKind kind)
    {
        var longest = MathF.Max(artwork.size.x, artwork.size.y) + 2 * Border;
        kind = kind with { scale = MathF.Min(kind.scale, pages.largestSide / 2f / longest) };
        var pixels = artwork.size * kind.scale;
        var cell = new SKSizeI((int)MathF.Ceiling(pixels.x) + 2 * Border, (int)MathF.Ceiling(pixels.y) + 2 * Border);
        var hasLayers = artwork.owner != null && kind.look == Look.Normal;
        var (page, place) = atlas.Take(new(hasLayers ? cell.Width * 2 : cell.Width, cell.Height));

        PrintPart Put(SKPicture picture, int column)
        {
            var (left, top) = (place.Left + column * cell.Width, place.Top);
            var used = page.Put(SKRectI.Create(left, top, cell.Width, cell.Height), canvas => Paint(canvas, picture, artwork.size, kind));
            return new(used, used.Left - left - Border - pixels.x / 2, used.Top - top - Border - pixels.y / 2);
        }
        if (!hasLayers) return new(page, kind.scale, Put(artwork.whole, 0));
        return new(page, kind.scale, Put(artwork.body!, 0), Put(artwork.owner!, 1));
    }

    private static void Paint(SKCanvas canvas, SKPicture picture, Vector2 size, PrintKind kind)
    {
        canvas.Translate(Border, Border);
        canvas.Scale(kind.scale);
        if (kind.isMirrored) canvas.Scale(-1, 1, size.x / 2, 0);
        canvas.ClipRect(new(0, 0, size.x, size.y));
        using var paint = new SKPaint { ColorFilter = kind.look == Look.Grey ? grey : null };
        canvas.DrawPicture(picture, paint);
    }
}
