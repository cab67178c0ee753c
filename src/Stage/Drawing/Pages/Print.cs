using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A picture drawn in pixels at one scale: a part of a page.</summary>
internal sealed class Print(Page page, float scale, SKRect area, SKPoint middle)
{
    public Page page { get; } = page;

    public float scale { get; } = scale;

    public SKRect area { get; } = area;

    /// <summary>From the upper left corner of the area to the middle of the picture.</summary>
    public SKPoint middle { get; } = middle;

    /// <summary>A page that holds nothing but one image of the size given, in pixels.</summary>
    public static Print Whole(Page page, float scale, Vector2 pixels)
        => new(page, scale, SKRect.Create(pixels.x, pixels.y), new(pixels.x / 2, pixels.y / 2));
}
