using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A picture drawn in pixels at one scale: its place on a page, and beside it that of its owner layer.</summary>
internal sealed record Print(Page page, float scale, SKRect body, SKRect? owner)
{
    /// <summary>Empty pixels on every side, so that turned pictures have smooth edges and neighbours don't shine through.</summary>
    public const int Border = 1;
}
