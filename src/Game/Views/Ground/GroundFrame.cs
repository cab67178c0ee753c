using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground;

/// <summary>The part of the world that the picture of a ground shows. In the world y grows upwards, in the picture downwards.</summary>
internal static class GroundFrame
{
    /// <summary>More than any screen shows.</summary>
    public static readonly Rect land = new(-1750, -980, 3500, 1960);

    /// <summary>The land is seen from above at an angle: what is round on it looks this high for its width.</summary>
    public const float Tilt = 0.5f;

    private static readonly SKMatrix toPicture = new(1, 0, -land.xMin, 0, -1, land.yMax, 0, 0, 1);

    public static SKPoint ToPicture(Vector2 place) => new(place.x - land.xMin, land.yMax - place.y);

    public static Vector2 ToWorld(SKPoint place) => new(place.X + land.xMin, land.yMax - place.Y);

    /// <summary>A smooth line through all places.</summary>
    public static SKPath Smooth(ReadOnlySpan<Vector2> places, bool closed)
    {
        var line = SmoothLine.Through(places, closed);
        line.Transform(toPicture);
        return line;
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

    /// <summary>The same without what lies in them, such as isles.</summary>
    public static SKPath Join(IEnumerable<MapScenery.Shape> shapes, IEnumerable<MapScenery.Shape> except)
    {
        var joined = Join(shapes);
        using var inside = Join(except);
        joined.Op(inside, SKPathOp.Difference, joined);
        return joined;
    }
}
