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
    private bool isWithoutGraphicsCard;

    /// <summary>Says on what and from which page the next parts are drawn. If anything differs, what was gathered is drawn first.</summary>
    public void Use(SKCanvas canvas, Page page, in Transform2D matrix, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        if (page == this.page && matrix == this.matrix && blend == paint.BlendMode && canvas == this.canvas) return;
        Flush();
        if (canvas != this.canvas) isWithoutGraphicsCard = canvas.Context == null;
        (this.canvas, this.page, this.matrix, paint.BlendMode) = (canvas, page, matrix, blend);
        canvas.SetMatrix(matrix.ToSkia());
    }

    /// <summary>Adds a part of a picture whose middle comes to the place's origin.</summary>
    public void Add(in PrintPart part, in Transform2D place, SKColor color)
    {
        var (x, y) = (place.tx + place.a * part.x - place.b * part.y, place.ty + place.b * part.x + place.a * part.y);
        if (isWithoutGraphicsCard && place.b == 0 && color.WithAlpha(255) == SKColors.White)
        {
            DrawGathered();
            DrawPlain(part.area, SKRect.Create(x, y, part.area.Width * place.a, part.area.Height * place.a), color);
            return;
        }
        parts.Add(part.area);
        places.Add(new(place.a, place.b, x, y));
        colors.Add(color);
    }

    public void Flush()
    {
        DrawGathered();
        page = null;
    }

    private void DrawGathered()
    {
        if (parts.Count == 0) return;
        canvas!.DrawAtlas(page!.Show(), parts.ToPaddedArray(), places.ToPaddedArray(), colors.ToPaddedArray(), SKBlendMode.Modulate, smooth, paint);
        parts.Clear();
        places.Clear();
        colors.Clear();
    }

    /// <summary>The processor copies images that are neither turned nor coloured several times faster one by one than all at once.</summary>
    private void DrawPlain(SKRect part, SKRect place, SKColor color)
    {
        paint.Color = color;
        canvas!.DrawImage(page!.Show(), part, place, smooth, paint);
        paint.Color = SKColors.White;
    }
}
