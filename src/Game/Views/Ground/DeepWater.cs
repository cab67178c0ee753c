using KX;
using SkiaSharp;

namespace VL2.Views.Ground;

/// <summary>Where whoever falls into the water goes down. Many bodies ask in each frame, so the answers are kept as a small picture.</summary>
public sealed class DeepWater
{
    /// <summary>Of a pixel, in the world.</summary>
    private const float Size = 8;

    private readonly SKBitmap depths = new((int)(GroundFrame.land.width / Size), (int)(GroundFrame.land.height / Size), SKColorType.Alpha8, SKAlphaType.Premul);

    public DeepWater(MapScenery scenery)
    {
        depths.Erase(SKColors.Transparent);
        if (scenery.style.frozen) return;
        using var water = GroundFrame.Join(scenery.water, except: [.. scenery.isles, .. scenery.fords, .. scenery.bridges]);
        using var canvas = new SKCanvas(depths);
        using var paint = new SKPaint();
        canvas.Scale(1 / Size);
        canvas.DrawPath(water, paint);
    }

    public bool Contains(Vector2 place)
    {
        var pixel = GroundFrame.ToPicture(place);
        var (x, y) = ((int)(pixel.X / Size), (int)(pixel.Y / Size));
        return x >= 0 && x < depths.Width && y >= 0 && y < depths.Height && depths.GetPixel(x, y).Alpha > 0;
    }
}
