using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>Converts between the world and the picture of its ground, in which y points down.</summary>
internal static class GroundCoordinates
{
    /// <summary>The painted land of a map of the usual size. It extends beyond the map on all sides.</summary>
    private static readonly Rect usual = new(-1750, -980, 3500, 1960);

    /// <summary>A circle on the ground is drawn with this height relative to its width, because the land is seen from above at an angle.</summary>
    public const float Tilt = 0.5f;

    private static readonly SKMatrix toPicture = SKMatrix.CreateScale(1, -1);

    /// <summary>The painted land of a map. It extends beyond the map by the same margin on all maps.</summary>
    public static Rect FindLand(MapHeader map)
    {
        var more = (map.size - MapHeader.screenSize) / 2;
        return new(usual.x - more.x, usual.y - more.y, usual.width + 2 * more.x, usual.height + 2 * more.y);
    }

    /// <summary>
    /// Converts a position on a larger map to one on a map of the usual size. Near an edge, the distance from that edge stays the same.
    /// </summary>
    public static Vector2 ToDefaultSize(Rect land, Vector2 position)
    {
        var more = Vector2.Max(Vector2.zero, land.size - usual.size) / 2;
        return position - new Vector2(float.Clamp(position.x, -more.x, more.x), float.Clamp(position.y, -more.y, more.y));
    }

    public static SKPoint ToPicture(Vector2 position) => new(position.x, -position.y);

    public static SKRect ToPicture(Rect area) => new(area.xMin, -area.yMax, area.xMax, -area.yMin);

    public static Vector2 ToWorld(SKPoint position) => new(position.X, -position.Y);

    /// <summary>A smooth line through all points.</summary>
    public static SKPath Smooth(ReadOnlySpan<Vector2> positions, bool closed)
    {
        var line = SmoothLine.Through(positions, closed);
        line.Transform(toPicture);
        return line;
    }

    /// <summary>The outline of a shape.</summary>
    public static SKPath ToPath(MapScenery.Shape shape)
    {
        if (shape.width == 0) return Smooth(shape.points, closed: true);
        using var line = Smooth(shape.points, closed: false);
        using var pen = new SKPaint { IsStroke = true, StrokeWidth = shape.width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return pen.GetFillPath(line);
    }

    /// <summary>Joins all shapes into one area, so that there is no line between a river and its lake.</summary>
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

    /// <summary>Joins all shapes into one area, and cuts the excluded shapes, such as isles, out of it.</summary>
    public static SKPath Join(IEnumerable<MapScenery.Shape> shapes, IEnumerable<MapScenery.Shape> except)
    {
        var joined = Join(shapes);
        using var inside = Join(except);
        joined.Op(inside, SKPathOp.Difference, joined);
        return joined;
    }
}
