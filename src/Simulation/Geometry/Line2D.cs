using KX;

namespace VL2;

/// <summary>
/// An infinite line through two points. Positions on it are given by a parameter t: 0 at the first point, 1 at the second, and NaN for an
/// intersection that doesn't exist.
/// </summary>
public struct Line2D(Vector2 from, Vector2 to)
{
    public Vector2 origin = from;
    public Vector2 direction = to - from;

    public void Inverse() => direction = -direction;

    public void Rotate90DegressClockwise() => direction = new(direction.y, -direction.x);
    public void Rotate90DegressAntiClockwise() => direction = new(-direction.y, direction.x);

    public readonly Vector2 GetPoint(float t) => origin + direction * t;

    /// <summary>The t of the position on the line that is nearest to the point.</summary>
    public readonly float GetProjectedPointValue(Vector2 point)
        => Vector2.Dot(direction, point - origin) / Vector2.Dot(direction, direction);

    public readonly float GetSqrDistanceToPoint(Vector2 point) => (point - GetPoint(GetProjectedPointValue(point))).sqrMagnitude;

    /// <summary>Whether the point is to the right of the line's direction, if y points up.</summary>
    public readonly bool IsPointInRightSide(Vector2 point) => Vector2.Cross(point - origin, direction) > 0;

    public readonly bool IsPointOnTheLine(Vector2 point) => MathF.Abs(Vector2.Cross(point - origin, direction)) < 1e-5f;

    /// <summary>The t of the intersection with another line.</summary>
    public readonly float GetCrossParam(Line2D line)
    {
        var determinant = Vector2.Cross(direction, line.direction);
        return determinant == 0 ? float.NaN : -Vector2.Cross(origin - line.origin, line.direction) / determinant;
    }

    /// <summary>The values of t where the line enters and leaves the circle.</summary>
    public readonly bool FindCircleIntersections(Vector2 circleOrigin, float radius, out float t1, out float t2)
    {
        t1 = t2 = float.NaN;
        var offset = origin - circleOrigin;
        var a = direction.sqrMagnitude;
        var b = 2 * Vector2.Dot(direction, offset);
        var c = offset.sqrMagnitude - radius * radius;
        var discriminant = b * b - 4 * a * c;
        if (a == 0 || discriminant < 0) return false;
        var root = MathF.Sqrt(discriminant);
        t1 = (-b - root) / (2 * a);
        t2 = (root - b) / (2 * a);
        return true;
    }
}
