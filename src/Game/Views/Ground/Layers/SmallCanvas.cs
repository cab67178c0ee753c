using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>What has only soft edges is painted small and then stretched over the land, which is many times faster.</summary>
internal static class SmallCanvas
{
    private const float Scale = 1 / 14f;

    public static void Paint(SKCanvas canvas, SKRect area, SKBlendMode blend, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(area.Width * Scale), (int)(area.Height * Scale)));
        surface.Canvas.Scale(Scale);
        surface.Canvas.Translate(-area.Left, -area.Top);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var paint = new SKPaint { BlendMode = blend };
        canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
