using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A cover on the upper edges of a picture, such as snow on roofs. It stays within the outline and leaves smoking chimneys free.</summary>
internal sealed class TopEdgeCover
{
    /// <summary>In picture units.</summary>
    private const float Outline = 4, Height = 8, Shade = 2;

    private readonly RasterSurface rasterSurface;
    private readonly float scale;

    /// <summary>
    /// How solid each pixel of the surface is, from 0 to 255. Faint pixels, such as shadows, count as 0, so that they aren't covered.
    /// </summary>
    private readonly byte[] solid;

    private TopEdgeCover(RasterSurface rasterSurface)
    {
        this.rasterSurface = rasterSurface;
        scale = rasterSurface.canvas.TotalMatrix.ScaleY;
        solid = rasterSurface.ReadAlpha();
        foreach (ref var alpha in solid.AsSpan()) alpha = (byte)int.Clamp(3 * alpha - 459, 0, 255);
    }

    /// <summary>Lays a cover on the upper edges of everything that has been painted on the surface so far.</summary>
    public static void Draw(RasterSurface rasterSurface, Artwork artwork, SKColor color)
    {
        var cover = new TopEdgeCover(rasterSurface);
        var canvas = rasterSurface.canvas;
        canvas.Save();
        foreach (var (_, from, to) in artwork.marks.Where(mark => mark.name == "smoke"))
            canvas.ClipRect(new(from.x, 0, to.x, from.y + Outline + Height + Shade), SKClipOperation.Difference);
        canvas.ResetMatrix();
        color.ToHsl(out var hue, out var saturation, out var lightness);
        cover.DrawEdge(SKColor.FromHsl(hue, saturation, lightness * 0.8f), Height + Shade);
        cover.DrawEdge(color, Height);
        canvas.Restore();
    }

    /// <summary>Draws a strip of this height along the upper edges, directly below the outline.</summary>
    private void DrawEdge(SKColor color, float height)
    {
        var (outline, width) = ((int)MathF.Round(Outline * scale), rasterSurface.area.Width);
        var depth = (int)MathF.Round((Outline + height) * scale) * width;
        var mask = new byte[solid.Length];
        for (var i = outline * width + outline; i < mask.Length - outline; i++)
        {
            var inside = int.Min(solid[i - outline * width], int.Min(solid[i - outline], solid[i + outline]));
            mask[i] = (byte)int.Max(0, inside - (i < depth ? 0 : solid[i - depth]));
        }
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, rasterSurface.area.Height, SKColorType.Alpha8), mask);
        using var paint = new SKPaint { Color = color };
        rasterSurface.canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, paint);
    }
}
