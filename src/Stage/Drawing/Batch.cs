using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Gathers parts of one image and draws them in one call.</summary>
internal sealed class Batch
{
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    private readonly PaddedList<SKRect> parts = new();
    private readonly PaddedList<SKRotationScaleMatrix> places = new();
    private readonly PaddedList<SKColor> colors = new();
    private readonly SKPaint paint = new();
    private SKCanvas? canvas;
    private Page? page;
    private Transform2D matrix;

    /// <summary>Says on what and from which page the next parts are drawn. If anything differs, what was gathered is drawn first.</summary>
    public void Use(SKCanvas canvas, Page page, in Transform2D matrix, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        if (page == this.page && matrix == this.matrix && blend == paint.BlendMode && canvas == this.canvas) return;
        Flush();
        (this.canvas, this.page, this.matrix, paint.BlendMode) = (canvas, page, matrix, blend);
    }

    /// <summary>Adds a part of a picture whose middle comes to the place's origin.</summary>
    public void Add(in PrintPart part, in Transform2D place, SKColor color)
    {
        parts.Add(part.area);
        places.Add(new(place.a, place.b, place.tx + place.a * part.x - place.b * part.y, place.ty + place.b * part.x + place.a * part.y));
        colors.Add(color);
    }

    public void Flush()
    {
        if (parts.Count > 0)
        {
            canvas!.SetMatrix(matrix.ToSkia());
            if (parts.Count > 1 || !DrawPlain()) DrawAll();
            parts.Clear();
            places.Clear();
            colors.Clear();
        }
        page = null;
    }

    private void DrawAll() => canvas!.DrawAtlas(page!.Show(), parts.ToPaddedArray(), places.ToPaddedArray(), colors.ToPaddedArray(),
        SKBlendMode.Modulate, smooth, paint);

    /// <summary>A single image in its own size and colours is copied, which is many times faster where no graphics card helps.</summary>
    private bool DrawPlain()
    {
        var (part, place, color) = (parts[0], places[0], colors[0]);
        if (place.SCos != 1 || place.SSin != 0 || color.WithAlpha(255) != SKColors.White || matrix != Transform2D.identity) return false;
        paint.Color = color;
        canvas!.DrawImage(page!.Show(), part, SKRect.Create(place.TX, place.TY, part.Width, part.Height), smooth, paint);
        paint.Color = SKColors.White;
        return true;
    }
}
