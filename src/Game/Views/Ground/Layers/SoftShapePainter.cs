using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>
/// Paints things without sharp edges at a low resolution and enlarges the picture, which is many times faster than painting at full resolution.
/// </summary>
internal static class SoftShapePainter
{
    private const float Scale = 1 / 14f;

    public static void Paint(SKCanvas canvas, SKRect area, SKBlendMode blend, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Measure(area.Width), Measure(area.Height)));
        surface.Canvas.Scale(Scale);
        surface.Canvas.Translate(-area.Left, -area.Top);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var paint = new SKPaint { BlendMode = blend };
        canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private static int Measure(float side) => Math.Max(1, (int)(side * Scale));
}
