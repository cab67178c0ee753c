using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>The world as the picture of a ground shows it: there y grows downwards.</summary>
internal static class GroundFrame
{
    /// <summary>The land of a map with a single screen: more than is seen of it.</summary>
    private static readonly Rect usual = new(-1750, -980, 3500, 1960);

    /// <summary>The land is seen from above at an angle: what is round on it looks this high for its width.</summary>
    public const float Tilt = 0.5f;

    private static readonly SKMatrix toPicture = SKMatrix.CreateScale(1, -1);

    /// <summary>All that is painted of a map: as much more than usual as the map is larger than a screen.</summary>
    public static Rect FindLand(MapHeader map)
    {
        var more = (map.size - MapHeader.screenSize) / 2;
        return new(usual.x - more.x, usual.y - more.y, usual.width + 2 * more.x, usual.height + 2 * more.y);
    }

    /// <summary>Where a place would be on a land of the usual size: as far from the edges as it is from those of its own land.</summary>
    public static Vector2 ToUsual(Rect land, Vector2 place)
    {
        var more = Vector2.Max(Vector2.zero, land.size - usual.size) / 2;
        return place - new Vector2(float.Clamp(place.x, -more.x, more.x), float.Clamp(place.y, -more.y, more.y));
    }

    public static SKPoint ToPicture(Vector2 place) => new(place.x, -place.y);

    public static SKRect ToPicture(Rect area) => new(area.xMin, -area.yMax, area.xMax, -area.yMin);

    public static Vector2 ToWorld(SKPoint place) => new(place.X, -place.Y);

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

    /// <summary>All shapes as one area, without what lies in them, such as isles.</summary>
    public static SKPath Join(IEnumerable<MapScenery.Shape> shapes, IEnumerable<MapScenery.Shape> except)
    {
        var joined = Join(shapes);
        using var inside = Join(except);
        joined.Op(inside, SKPathOp.Difference, joined);
        return joined;
    }
}
