using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// A cache of scaled and tinted copies of images, for computers without a graphics card. There, copying pixels is many times faster than scaling or
/// tinting them. So an image that keeps its scale and colour for several frames gets a copy.
/// </summary>
internal sealed class ScaledImageCache(Pages pages)
{
    /// <summary>The maximum number of pixels in a copy, about twice as many as on a 4K screen. Larger copies could use up the memory.</summary>
    private const float LargestCopy = 16_000_000;

    private readonly FrameBudget budget = new(pages, 16);
    private readonly RecentCache<CopyKey, AtlasImage> copies = new(4096, onForgotten: copy => copy.page.Dispose());

    /// <summary>
    /// The images that lacked a copy: those of the current frame, and those of the previous one. Their scales aren't rounded, because a slowly
    /// growing particle would otherwise seem to keep its scale and get a useless copy.
    /// </summary>
    private HashSet<CopyKey> wanted = [], wantedBefore = [];
    private int frame;

    private readonly record struct CopyKey(AtlasImage image, float scale, SKColor tint);

    /// <summary>
    /// Returns the copy of the image in this scale and colour; null if there is none yet. A missing copy is made only if it was already wanted in the
    /// previous frame, since an image that keeps changing would need a new one each time.
    /// </summary>
    public AtlasImage? Find(AtlasImage image, float scale, SKColor tint)
    {
        var (shown, copyKey) = (new CopyKey(image, scale, tint), new CopyKey(image, Round(scale), tint));
        if (copyKey.scale == 0 || image.area.Width * copyKey.scale * image.area.Height * copyKey.scale > LargestCopy) return null;
        if (copies.TryGet(copyKey, out var copy) && !copy.page.isFreed) return copy;
        if (frame != pages.frame) BeginFrame();
        wanted.Add(shown);
        if (!wantedBefore.Contains(shown) || !budget.TrySpend()) return null;
        using var rasterSurface = Draw(image.page.Show(), image.area, scale, tint);
        return Add(copyKey, rasterSurface);
    }

    /// <summary>Adds a copy that was drawn in advance.</summary>
    public void Add(AtlasImage image, float scale, SKColor tint, RasterSurface rasterSurface) => Add(new(image, Round(scale), tint), rasterSurface);

    /// <summary>Draws a copy in advance. Thread-safe.</summary>
    public static RasterSurface Draw(SKImage image, SKRect area, float scale, SKColor tint)
    {
        scale = Round(scale);
        var (width, height) = (area.Width * scale, area.Height * scale);
        var rasterSurface = new RasterSurface((int)MathF.Ceiling(width), (int)MathF.Ceiling(height));
        rasterSurface.canvas.DrawImage(image, area, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        // tinting in the same step as scaling takes twice as long
        if (tint != SKColors.White) rasterSurface.canvas.DrawColor(tint, SKBlendMode.Modulate);
        return rasterSurface;
    }

    private AtlasImage Add(CopyKey copyKey, RasterSurface rasterSurface)
    {
        var (image, scale, page) = (copyKey.image, copyKey.scale, pages.Create(rasterSurface));
        var copy = new AtlasImage(page, image.scale * scale, SKRect.Create(page.size), new(image.middle.X * scale, image.middle.Y * scale));
        copies.Add(copyKey, copy);
        return copy;
    }

    /// <summary>Rounds a scale, so that a copy drawn in advance is found despite rounding errors.</summary>
    private static float Round(float scale) => MathF.Round(scale, 4);

    private void BeginFrame()
    {
        (wanted, wantedBefore) = (wantedBefore, wanted);
        wanted.Clear();
        if (frame != pages.frame - 1) wantedBefore.Clear();
        frame = pages.frame;
    }
}
