using KX;
using SkiaSharp;

namespace Stage.Drawing;

public static class SmoothLine
{
    /// <summary>A smooth curve through all points.</summary>
    public static SKPath Through(ReadOnlySpan<Vector2> points, bool closed)
    {
        using var path = new SKPathBuilder();
        if (points.Length == 0) return path.Detach();
        path.MoveTo(points[0].ToSkia());
        var count = points.Length;
        for (var i = 0; i < (closed ? count : count - 1); i++)
        {
            Vector2 from = points[i], to = points[(i + 1) % count];
            var before = closed ? points[(i + count - 1) % count] : points[int.Max(i - 1, 0)];
            var after = closed ? points[(i + 2) % count] : points[int.Min(i + 2, count - 1)];
            path.CubicTo((from + (to - before) / 6).ToSkia(), (to - (after - from) / 6).ToSkia(), to.ToSkia());
        }
        if (closed) path.Close();
        return path.Detach();
    }
}
