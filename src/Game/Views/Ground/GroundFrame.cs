using KX;
using SkiaSharp;

namespace VL2.Views.Ground;

/// <summary>The part of the world that the picture of a ground shows. In the world y grows upwards, in the picture downwards.</summary>
internal static class GroundFrame
{
    /// <summary>More than any screen shows.</summary>
    public static readonly Rect land = new(-1750, -980, 3500, 1960);

    /// <summary>The land is seen from above at an angle: what is round on it looks this high for its width.</summary>
    public const float Tilt = 0.5f;

    public static SKPoint ToPicture(Vector2 place) => new(place.x - land.xMin, land.yMax - place.y);

    public static Vector2 ToWorld(SKPoint place) => new(place.X + land.xMin, land.yMax - place.Y);

    /// <summary>A smooth line through all places.</summary>
    public static SKPath Smooth(ReadOnlySpan<Vector2> places, bool closed)
    {
        using var path = new SKPathBuilder();
        if (places.Length == 0) return path.Detach();
        path.MoveTo(ToPicture(places[0]));
        var count = places.Length;
        for (var i = 0; i < (closed ? count : count - 1); i++)
        {
            Vector2 from = places[i], to = places[(i + 1) % count];
            var before = closed ? places[(i + count - 1) % count] : places[int.Max(i - 1, 0)];
            var after = closed ? places[(i + 2) % count] : places[int.Min(i + 2, count - 1)];
            path.CubicTo(ToPicture(from + (to - before) / 6), ToPicture(to - (after - from) / 6), ToPicture(to));
        }
        if (closed) path.Close();
        return path.Detach();
    }

    /// <summary>The area of a shape.</summary>
    public static SKPath ToPath(MapScenery.Shape shape)
    {
        if (shape.width == 0) return Smooth(shape.points, closed: true);
        using var line = Smooth(shape.points, closed: false);
        using var pen = new SKPaint { IsStroke = true, StrokeWidth = shape.width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return pen.GetFillPath(line);
    }

    /// <summary>All shapes as one area: a river flows into its lake without a line between them.</summary>
    public static SKPath Join(IEnumerable<MapScenery.Shape> shapes)
    {
        var joined = new SKPath();
        foreach (var shape in shapes)
        {
            using var path = ToPath(shape);
            using var before = joined;
            joined = before.Op(path, SKPathOp.Union) ?? new SKPath(path);
        }
        return joined;
    }

    public static SKColor ToSkia(this Color color, float alpha = 1)
        => new(ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a * alpha));

    private static byte ToByte(float part) => (byte)(float.Clamp(part, 0, 1) * 255 + 0.5f);
}
