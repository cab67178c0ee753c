using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An image rendered at one scale, which fills a page or a part of it.</summary>
internal sealed class AtlasImage(Page page, float scale, SKRect area, SKPoint middle)
{
    public Page page { get; } = page;

    public float scale { get; } = scale;

    public SKRect area { get; } = area;

    /// <summary>The picture's centre, from the upper left corner of the area.</summary>
    public SKPoint middle { get; } = middle;

    /// <summary>Creates an image that fills its page. The size is given in pixels.</summary>
    public static AtlasImage Whole(Page page, float scale, Vector2 pixels)
        => new(page, scale, SKRect.Create(pixels.x, pixels.y), new(pixels.x / 2, pixels.y / 2));
}
