using KX;
using SkiaSharp;

namespace VL2.Views.Ground;

/// <summary>Finds the style of the land at each position. A map can have several regions with different styles.</summary>
internal sealed class RegionStyles(MapScenery scenery)
{
    private readonly (SKPath area, GroundStyle style)[] regions
        = Array.ConvertAll(scenery.regions, region => (GroundCoordinates.ToPath(region), region.style));

    public GroundStyle At(Vector2 position)
    {
        var at = GroundCoordinates.ToPicture(position);
        foreach (var (area, style) in regions)
            if (area.Contains(at.X, at.Y)) return style;
        return scenery.style;
    }
}
