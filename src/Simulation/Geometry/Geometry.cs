using KX;

namespace VL2;

/// <summary>
/// Places on the plane of the map. Angles around an ellipse are bearings in degrees: 0 points up, 90 to the right.
/// </summary>
public static partial class Geometry
{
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

    /// <summary>One of eight directions, counter-clockwise: 0 is along x, 2 along y, 7 the last.</summary>
    public static int GetOrientation(Vector2 from, Vector2 to)
    {
        var angle = Arithmetic.Atan2(to.y - from.y, to.x - from.x) * 57.295780181884766 + 22.5;
        if (angle < 0) angle += 360;
        // an angle a hair below 0 becomes a full 360
        return (int)(angle / 45) % 8;
    }

    public static Vector2 RotateByEllipse(float angle, float radiusX, float radiusY)
        => OnEllipse(angle * Arithmetic.DegreesToRadians, radiusX, radiusY);

    /// <summary>The place of one of several things that share an arc of the given angle.</summary>
    public static Vector2 ArrangeByEllipse(
        Vector2 center, int iteration, int count, float angle, float radiusX, float radiusY, float startAngle)
        => center + OnEllipse((angle / count * iteration + startAngle) * Arithmetic.DegreesToRadians, radiusX, radiusY);

    private static Vector2 OnEllipse(float radians, float radiusX, float radiusY)
        => new(Arithmetic.Sin(radians) * radiusX, Arithmetic.Cos(radians) * radiusY);
}
