using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Campaign;

/// <summary>The animation of a newly won area, which spreads from the place of its map until it fills its borders.</summary>
/// <param name="before">The player's area before the victory.</param>
/// <param name="after">The player's area including the new area.</param>
/// <param name="reach">The distance from the place to the farthest corner of the new area.</param>
public sealed class TerritoryGrowth(SKPath before, SKPath after, Vector2 position, float reach) : IDisposable
{
    private const int Corners = 36;

    /// <summary>The smallest radius of the irregular shape, as a share of the average.</summary>
    private const float MinRadius = 0.8f;

    public SKPath GetArea(float progress)
    {
        using var spread = Spread(reach / MinRadius * progress);
        using var grown = after.Op(spread, SKPathOp.Intersect);
        return grown?.Op(before, SKPathOp.Union) ?? new SKPath(before);
    }

    public void Dispose()
    {
        before.Dispose();
        after.Dispose();
    }

    private SKPath Spread(float radius)
    {
        Span<Vector2> edge = stackalloc Vector2[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
            edge[i] = position + new Vector2(cos, sin) * (radius * (MinRadius + 0.4f * Noise.At(cos * 2 + 9, sin * 2 + 9)));
        }
        return SmoothLine.Through(edge, closed: true);
    }
}
