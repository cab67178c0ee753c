/*
 * Blends a colour in place into a surface's pixels wherever the picture isn't solid slightly
 * higher up, to the left or right.
 */
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A light behind a figure, which brightens only its upper edge and both sides.</summary>
internal static class RimLight
{
    /// <summary>In picture units.</summary>
    private const float Width = 3.2f, Height = 2.6f;

    /// <param name="scale">Pixels per picture unit.</param>
    public static void Draw(RasterSurface rasterSurface, SKColor color, float scale)
    {
        using var map = rasterSurface.Open();
        var pixels = map.GetPixelSpan<uint>();
        var (aside, above) = ((int)MathF.Round(Width * scale), (int)MathF.Round(Height * scale) * rasterSurface.area.Width);
        var (first, third) = map.ColorType == SKColorType.Rgba8888 ? (color.Red, color.Blue) : (color.Blue, color.Red);
        for (var i = above + aside; i < pixels.Length - aside; i++)
        {
            var (pixel, solid) = (pixels[i], pixels[i] >> 24);
            if (solid == 0) continue;
            // Two opaque samples give 255 - 255 * 255 / 255 = 0, so the inside stays unlit; one
            // clear sample gives the full 255.
            var light = 255 - (pixels[i - above - aside] >> 24) * (pixels[i - above + aside] >> 24) / 255;
            if (light == 0) continue;
            // Alpha stays unchanged, because later rows sample it here to find the outline.
            pixels[i] = solid << 24 | Mix(pixel >> 16 & 255, third) << 16 | Mix(pixel >> 8 & 255, color.Green) << 8 | Mix(pixel & 255, first);

            // Scales the light by the pixel's alpha, as premultiplied colours need.
            uint Mix(uint own, uint other) => (own * (255 - light) + other * solid / 255 * light) / 255;
        }
    }
}
