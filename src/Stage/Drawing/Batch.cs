using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Gathers parts of one page and draws them in one call.</summary>
internal sealed class Batch
{
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    private readonly PaddedList<SKRect> parts = new();
    private readonly PaddedList<SKRotationScaleMatrix> places = new();
    private readonly PaddedList<SKColor> colors = new();
    private readonly SKPaint paint = new();
    private Page? page;
    private Transform2D matrix;

    /// <summary>Draws a print whose middle comes to the place's origin, together with those before it that are on the same page.</summary>
    public void Draw(Canvas canvas, Print print, in Transform2D matrix, in Transform2D place, SKColor color, SKBlendMode blend)
    {
        if (print.page != page || matrix != this.matrix || blend != paint.BlendMode) Flush(canvas);
        (page, this.matrix, paint.BlendMode) = (print.page, matrix, blend);
        var (x, y) = (-print.middle.X, -print.middle.Y);
        var corner = new SKPoint(place.tx + place.a * x - place.b * y, place.ty + place.b * x + place.a * y);
        if (page.isInMemory && place is { a: > 0, b: 0 } && color.WithAlpha(255) == SKColors.White) Copy(canvas, print.area, corner, place.a, color);
        else
        {
            parts.Add(print.area);
            places.Add(new(place.a, place.b, corner.X, corner.Y));
            colors.Add(color);
        }
    }

    public void Flush(Canvas canvas)
    {
        if (parts.Count == 0) return;
        canvas.SetMatrix(matrix);
        canvas.Draw(page!.Show(), parts.ToPaddedArray(), places.ToPaddedArray(), colors.ToPaddedArray(), smooth, paint);
        parts.Clear();
        places.Clear();
        colors.Clear();
    }

    /// <summary>Where no graphics card helps, images in their own colours are many times faster one by one, and most of all in their own size.</summary>
    private void Copy(Canvas canvas, SKRect area, SKPoint corner, float scale, SKColor color)
    {
        Flush(canvas);
        canvas.SetMatrix(matrix);
        paint.Color = color;
        if (scale == 1 && area.Location == default) canvas.Draw(page!.Show(), corner, smooth, paint);
        else canvas.Draw(page!.Show(), area, SKRect.Create(corner.X, corner.Y, area.Width * scale, area.Height * scale), smooth, paint);
        paint.Color = SKColors.White;
    }
}
