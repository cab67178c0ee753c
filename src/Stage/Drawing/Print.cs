using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A picture drawn in pixels at one scale, with a second part where it takes the owner's colour.</summary>
internal sealed record Print(Page page, float scale, PrintPart body, PrintPart? owner = null)
{
    /// <summary>A page that holds nothing but one image of the size given, in pixels.</summary>
    public static Print Whole(Page page, float scale, Vector2 pixels)
        => new(page, scale, new(SKRect.Create(pixels.x, pixels.y), -pixels.x / 2, -pixels.y / 2));
}

/// <summary>A part of a page, and how far its upper left corner lies from the middle of the picture.</summary>
internal readonly record struct PrintPart(SKRect area, float x, float y);
