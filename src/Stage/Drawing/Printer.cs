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
        var longest = MathF.Max(artwork.size.x, artwork.size.y) + 2 * Print.Border;
        kind = kind with { scale = MathF.Min(kind.scale, pages.largestSide / 2f / longest) };
        var hasLayers = artwork.owner != null && kind.look == Look.Normal;
        var pixels = artwork.size * kind.scale;
        var cell = new SKSizeI((int)MathF.Ceiling(pixels.x) + 2 * Print.Border, (int)MathF.Ceiling(pixels.y) + 2 * Print.Border);
        var (page, place) = atlas.Take(new(hasLayers ? cell.Width * 2 : cell.Width, cell.Height));

        var body = SKRectI.Create(place.Left, place.Top, cell.Width, cell.Height);
        var owner = SKRectI.Create(body.Right, place.Top, cell.Width, cell.Height);
        Put(page, body, hasLayers ? artwork.body! : artwork.whole, artwork.size, kind);
        if (hasLayers) Put(page, owner, artwork.owner!, artwork.size, kind);
        return new(page, kind.scale, PartOf(body, pixels), hasLayers ? PartOf(owner, pixels) : null);
    }

    /// <summary>The picture with its border, which may end within a pixel: so its middle is where it should be.</summary>
    private static SKRect PartOf(SKRectI cell, Vector2 pixels)
        => SKRect.Create(cell.Left, cell.Top, pixels.x + 2 * Print.Border, pixels.y + 2 * Print.Border);

    private static void Put(Page page, SKRectI cell, SKPicture picture, Vector2 size, PrintKind kind) => page.Put(cell, canvas =>
    {
        canvas.Translate(Print.Border, Print.Border);
        canvas.Scale(kind.scale);
        if (kind.isMirrored) canvas.Scale(-1, 1, size.x / 2, 0);
        canvas.ClipRect(new(0, 0, size.x, size.y));
        using var paint = new SKPaint { ColorFilter = kind.look == Look.Grey ? grey : null };
        canvas.DrawPicture(picture, paint);
    });
}
