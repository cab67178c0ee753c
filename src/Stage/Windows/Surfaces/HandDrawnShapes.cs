using System.Runtime.InteropServices;
using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>Shapes that look hand-drawn. Points close to each other are shifted alike, so that nested shapes don't cross.</summary>
internal static class HandDrawnShapes
{
    private const float Spacing = 14;

    public static SKPath Rounded(Rect rect, float radius)
    {
        var points = Outline(rect, Math.Clamp(radius, 0, MathF.Min(rect.width, rect.height) / 2));
        for (var i = 0; i < points.Count; i++) points[i] += Waver(points[i], MathF.Min(rect.width, rect.height));
        return SmoothLine.Through(CollectionsMarshal.AsSpan(points), closed: true);
    }

    private static List<Vector2> Outline(Rect rect, float radius)
    {
        var points = new List<Vector2>();
        Vector2[] centers =
        [
            new(rect.x + radius, rect.y + radius), new(rect.xMax - radius, rect.y + radius),
            new(rect.xMax - radius, rect.yMax - radius), new(rect.x + radius, rect.yMax - radius),
        ];
        for (var corner = 0; corner < 4; corner++)
        {
            var steps = Math.Max(3, (int)(radius / 4));
            for (var i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos((corner + 2 + i / (float)steps) * MathF.PI / 2);
                points.Add(centers[corner] + new Vector2(cos, sin) * radius);
            }
            var (from, to) = (points[^1], centers[(corner + 1) % 4] + Edge(corner) * radius);
            var parts = (int)(Vector2.Distance(from, to) / Spacing);
            for (var i = 1; i < parts; i++) points.Add(Vector2.Lerp(from, to, i / (float)parts));
        }
        return points;
    }

    /// <summary>The outward direction of the side between this corner and the next one.</summary>
    private static Vector2 Edge(int corner) => corner switch { 0 => new(0, -1), 1 => new(1, 0), 2 => new(0, 1), _ => new(-1, 0) };

    private static Vector2 Waver(Vector2 point, float size)
    {
        var strength = Math.Clamp(size / 100, 0.25f, 1.1f);
        return new Vector2(
            MathF.Sin(point.y * 0.031f + point.x * 0.013f) + 0.5f * MathF.Sin(point.y * 0.083f + 2),
            MathF.Sin(point.x * 0.023f + point.y * 0.017f + 1) + 0.5f * MathF.Sin(point.x * 0.071f)) * strength;
    }
}
