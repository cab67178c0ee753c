using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Gathers images from the same <see cref="Page"/> to draw them in one call.</summary>
internal sealed class ImageBatch
{
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    private readonly SkiaList<SKRect> parts = new();
    private readonly SkiaList<SKRotationScaleMatrix> places = new();
    private readonly SkiaList<SKColor> colors = new();
    private readonly SKPaint paint = new();
    private SKCanvas? canvas;
    private Page? page;
    private Transform2D matrix;

    /// <summary>Draws an image centred at the place's origin. It may reach the canvas only with the next <see cref="Flush"/>.</summary>
    public void Draw(SKCanvas canvas, AtlasImage image, in Transform2D matrix, in Transform2D transform, SKColor color, SKBlendMode blend)
    {
        if (image.page != page || matrix != this.matrix || blend != paint.BlendMode || canvas != this.canvas) Flush();
        (this.canvas, page, this.matrix, paint.BlendMode) = (canvas, image.page, matrix, blend);
        var (x, y) = (-image.middle.X, -image.middle.Y);
        var corner = new SKPoint(transform.tx + transform.a * x - transform.b * y, transform.ty + transform.b * x + transform.a * y);
        if (page.isInMemory && transform is { a: > 0, b: 0 } && color.WithAlpha(255) == SKColors.White) Copy(image.area, corner, transform.a, color);
        else
        {
            parts.Add(image.area);
            places.Add(new(transform.a, transform.b, corner.X, corner.Y));
            colors.Add(color);
        }
    }

    public void Flush()
    {
        if (parts.Count == 0) return;
        canvas!.SetMatrix(matrix.ToSkia());
        canvas.DrawAtlas(page!.Show(), parts.ToPaddedArray(), places.ToPaddedArray(), colors.ToPaddedArray(), SKBlendMode.Modulate, smooth, paint);
        parts.Clear();
        places.Clear();
        colors.Clear();
    }

    /// <summary>
    /// Draws an image without batching. Without a graphics card this is many times faster for untinted images, and fastest if they aren't scaled.
    /// </summary>
    private void Copy(SKRect area, SKPoint corner, float scale, SKColor color)
    {
        Flush();
        canvas!.SetMatrix(matrix.ToSkia());
        paint.Color = color;
        if (scale == 1 && area.Location == default) canvas.DrawImage(page!.Show(), corner, smooth, paint);
        else canvas.DrawImage(page!.Show(), area, SKRect.Create(corner.X, corner.Y, area.Width * scale, area.Height * scale), smooth, paint);
        paint.Color = SKColors.White;
    }
}
