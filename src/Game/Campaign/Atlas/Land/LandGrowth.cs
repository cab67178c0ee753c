using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Campaign;

/// <summary>A land that has just been won spreads from its place, as paint does on wet paper, until it fills its borders.</summary>
/// <param name="before">The player's land before.</param>
/// <param name="after">The player's land with the new one.</param>
/// <param name="reach">How far the farthest corner of the new land is from its place.</param>
public sealed class LandGrowth(SKPath before, SKPath after, Vector2 place, float reach) : IDisposable
{
    private const int Corners = 36;

    /// <summary>The part of its radius to which the blot reaches where it is narrowest.</summary>
    private const float Narrowest = 0.8f;

    public SKPath GetArea(float progress)
    {
        using var blot = Spread(reach / Narrowest * progress);
        using var grown = after.Op(blot, SKPathOp.Intersect);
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
            edge[i] = place + new Vector2(cos, sin) * (radius * (Narrowest + 0.4f * Noise.At(cos * 2 + 9, sin * 2 + 9)));
        }
        return SmoothLine.Through(edge, closed: true);
    }
}
