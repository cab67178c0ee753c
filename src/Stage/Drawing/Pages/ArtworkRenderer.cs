using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>The way in which a picture is rendered.</summary>
internal readonly record struct RenderOptions(float scale, bool isMirrored, ColorMode colorMode, SKColor owner);

/// <summary>Renders artworks into the pages of an atlas.</summary>
internal sealed class ArtworkRenderer(Pages pages)
{
    internal static readonly SKColorFilter Grey = SKColorFilter.CreateColorMatrix(
    [
        0.24f, 0.46f, 0.10f, 0, 0.08f,
        0.24f, 0.46f, 0.10f, 0, 0.08f,
        0.24f, 0.46f, 0.10f, 0, 0.08f,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>Empty pixels around each picture. They smooth its edges when it is rotated, and keep out its neighbours on the page.</summary>
    private const int Border = 1;

    /// <summary>The longer side, in pixels, at which a picture is rendered to find its bounds.</summary>
    private const float Measured = 96;

    private readonly Atlas atlas = new(pages);
    private readonly FrameBudget budget = new(pages, 8);
    private HashSet<float> wanted = [], wantedBefore = [];
    private int frame;

    /// <summary>
    /// Whether a picture that can wait may be rendered in this frame. Only a few are rendered per frame, and usually not while the view zooms.
    /// </summary>
    /// <param name="isBlurred">Whether the picture would look blurred while it waits. If so, it may be rendered even while the view zooms.</param>
    public bool CanRenderNow(float scale, bool isBlurred)
    {
        if (frame != pages.frame)
        {
            frame = pages.frame;
            (wanted, wantedBefore) = (wantedBefore, wanted);
            wanted.Clear();
        }
        wanted.Add(scale);
        return (isBlurred || wantedBefore.Contains(scale)) && budget.TrySpend();
    }

    public AtlasImage Draw(Artwork artwork, RenderOptions options)
    {
        var longest = MathF.Max(artwork.size.x, artwork.size.y) + 2 * Border;
        options = options with { scale = MathF.Min(options.scale, pages.largestSide / 2f / longest) };
        var pixels = artwork.size * options.scale;
        using var rasterSurface = new RasterSurface((int)MathF.Ceiling(pixels.x) + 2 * Border, (int)MathF.Ceiling(pixels.y) + 2 * Border);
        Paint(rasterSurface, artwork, options);
        var used = SKRectI.Intersect(SKRectI.Inflate(rasterSurface.FindUsed(), Border, Border), rasterSurface.area);
        var (page, place) = atlas.Take(used.Size);
        page.Put(rasterSurface, used, place);
        return new(page, options.scale, SKRectI.Create(place, used.Size), new(Border + pixels.x / 2 - used.Left, Border + pixels.y / 2 - used.Top));
    }

    /// <summary>The bounds of everything painted, in picture units.</summary>
    public static Rect FindPainted(Artwork artwork)
    {
        var scale = Measured / MathF.Max(artwork.size.x, artwork.size.y);
        using var rasterSurface = new RasterSurface((int)(artwork.size.x * scale) + 2 * Border, (int)(artwork.size.y * scale) + 2 * Border);
        Paint(rasterSurface, artwork, new(scale, isMirrored: false, ColorMode.Normal, SKColors.White));
        var used = rasterSurface.FindUsed();
        return new((used.Left - Border) / scale, (used.Top - Border) / scale, used.Width / scale, used.Height / scale);
    }

    /// <summary>Paints an artwork into a drawing, at the resolution of its canvas.</summary>
    public static void Paint(SKCanvas canvas, Artwork artwork, SKRect place, SKColor tint, SKColor owner)
    {
        var scale = canvas.TotalMatrix.ScaleX * place.Width / artwork.size.x;
        var pixels = artwork.size * scale;
        using var rasterSurface = new RasterSurface((int)MathF.Ceiling(pixels.x) + 2 * Border, (int)MathF.Ceiling(pixels.y) + 2 * Border);
        Paint(rasterSurface, artwork, new(scale, isMirrored: false, ColorMode.Normal, owner));
        using var image = rasterSurface.Finish();
        using var light = SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = light };
        canvas.Save();
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / artwork.size.x / scale);
        canvas.DrawImage(image, -Border, -Border, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }

    private static void Paint(RasterSurface rasterSurface, Artwork artwork, RenderOptions options)
    {
        var canvas = rasterSurface.canvas;
        canvas.Translate(Border, Border);
        canvas.Scale(options.scale);
        if (options.isMirrored) canvas.Scale(-1, 1, artwork.size.x / 2, 0);
        canvas.ClipRect(new(0, 0, artwork.size.x, artwork.size.y));
        using var color = SKColorFilter.CreateBlendMode(options.owner, SKBlendMode.Modulate);
        using var plain = new SKPaint { ColorFilter = options.colorMode == ColorMode.Grey ? Grey : null };
        using var colored = new SKPaint { ColorFilter = options.colorMode == ColorMode.Grey ? Grey : color };
        foreach (var layer in artwork.layers.TakeWhile(layer => !layer.isMoving)) Show(layer);
        if (artwork.cover is { } cover) TopEdgeCover.Draw(rasterSurface, artwork, cover);
        foreach (var layer in artwork.layers.SkipWhile(layer => !layer.isMoving)) Show(layer);

        void Show(Layer layer) => canvas.DrawPicture(layer.picture, layer.hasOwnerColor ? colored : plain);
    }
}
