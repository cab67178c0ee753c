using KX;
using SkiaSharp;

namespace VL2.Views.Ground;

/// <summary>The water in which bodies sink. Many bodies are checked in each frame, so the area is stored as a small bitmap.</summary>
public sealed class DeepWaterMask
{
    /// <summary>The size of a pixel of the bitmap, in units of the map.</summary>
    private const float Size = 8;

    private readonly SKRect area;

    /// <summary>The area of the water; null if the map has no deep water or is frozen.</summary>
    private readonly SKBitmap? depths;

    public DeepWaterMask(MapScenery scenery)
    {
        if (scenery.style.frozen) return;
        using var water = GroundCoordinates.Join(scenery.water, except: [.. scenery.isles, .. scenery.fords, .. scenery.bridges]);
        if (water.IsEmpty) return;
        area = water.Bounds;
        depths = new((int)(area.Width / Size) + 1, (int)(area.Height / Size) + 1, SKColorType.Alpha8, SKAlphaType.Premul);
        depths.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(depths);
        using var paint = new SKPaint();
        canvas.Scale(1 / Size);
        canvas.Translate(-area.Left, -area.Top);
        canvas.DrawPath(water, paint);
    }

    public bool Contains(Vector2 position)
    {
        var at = GroundCoordinates.ToPicture(position);
        return depths != null && area.Contains(at) && depths.GetPixel((int)((at.X - area.Left) / Size), (int)((at.Y - area.Top) / Size)).Alpha > 0;
    }
}
