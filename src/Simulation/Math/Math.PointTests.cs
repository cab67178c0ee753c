using KX;

namespace VL2;

/// <summary>Where a point lies: in a triangle, in an ellipse, on one side of a line, in which direction.</summary>
public static partial class Math
{
    /// <summary>Twice the area of the triangle from the three points: positive when they run counter-clockwise.</summary>
    public static float Sign(Vector2 point, Vector2 p0, Vector2 p1)
        => (point.x - p1.x) * (p0.y - p1.y) - (p0.x - p1.x) * (point.y - p1.y);

    /// <summary>Points on an edge are inside when the corners run counter-clockwise, and outside otherwise.</summary>
    public static bool IsPointInsideTriangle(Vector2 point, Vector2 p0, Vector2 p1, Vector2 p2)
    {
        var side = Sign(point, p0, p1) < 0;
        return Sign(point, p1, p2) < 0 == side && Sign(point, p2, p0) < 0 == side;
    }

    /// <summary>A point on the line counts for both sides.</summary>
    public static bool IsPointsInOneLineSide(Vector2 testPoint0, Vector2 testPoint1, Vector2 lineStart, Vector2 lineEnd)
    {
        var line = lineEnd - lineStart;
        return Vector2.Cross(testPoint0 - lineStart, line) * Vector2.Cross(testPoint1 - lineStart, line) >= 0;
    }

    /// <summary>The border is inside; an ellipse without extent holds nothing.</summary>
    public static bool IsInEllipse(Vector2 position, Vector2 center, float radiusX, float radiusY)
    {
        if (radiusX <= 0 || radiusY <= 0) return false;
        var d = position - center;
        return IsInEllipse(d.x, d.y, radiusX * radiusX, radiusY * radiusY);
    }

    /// <summary>
    /// The same around the origin, for callers that keep the squared radii. Towers aim by it: on the border the order of the
    /// factors decides, so it is part of the rules.
    /// </summary>
    public static bool IsInEllipse(float positionX, float positionY, float sqrRangeX, float sqrRangeY)
        => sqrRangeX > 0 && sqrRangeY > 0
            && positionY * sqrRangeX * positionY + positionX * sqrRangeY * positionX <= sqrRangeX * sqrRangeY;

    /// <summary>The same for callers that keep one divided by each squared radius.</summary>
    public static bool IsInEllipsePrecalculated(Vector2 position, Vector2 center, float invSqrRadiusX, float invSqrRadiusY)
    {
        var d = position - center;
        return d.x * d.x * invSqrRadiusX + d.y * d.y * invSqrRadiusY <= 1;
    }

    /// <summary>One of eight directions, counter-clockwise: 0 is along x, 2 along y, 7 the last.</summary>
    public static int GetOrientation(Vector2 from, Vector2 to)
    {
        var angle = Arithmetic.Atan2(to.y - from.y, to.x - from.x) * 57.295780181884766 + 22.5;
        if (angle < 0) angle += 360;
        // an angle a hair below 0 becomes a full 360
        return (int)(angle / 45) % 8;
    }
}
