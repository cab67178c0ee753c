using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>What has only soft edges is painted small and then stretched over the land, which is many times faster.</summary>
internal static class SmallCanvas
{
    private const float Scale = 1 / 14f;

    public static void Paint(SKCanvas canvas, SKBlendMode blend, Action<SKCanvas> draw)
    {
        var land = GroundFrame.land;
        using var surface = SKSurface.Create(new SKImageInfo((int)(land.width * Scale), (int)(land.height * Scale)));
        surface.Canvas.Scale(Scale);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var paint = new SKPaint { BlendMode = blend };
        canvas.DrawImage(image, SKRect.Create(land.width, land.height), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
