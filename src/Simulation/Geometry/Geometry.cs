using KX;

namespace VL2;

/// <summary>Geometry on the plane of the map. Angles around an ellipse are bearings in degrees: 0 is up, 90 is right.</summary>
public static class Geometry
{
    /// <summary>The border counts as inside. An ellipse with a radius of 0 contains nothing.</summary>
    public static bool IsInEllipse(Vector2 position, Vector2 center, float radiusX, float radiusY)
    {
        if (radiusX <= 0 || radiusY <= 0) return false;
        var d = position - center;
        return IsInEllipse(d.x, d.y, radiusX * radiusX, radiusY * radiusY);
    }

    /// <summary>
    /// Whether a position is in an ellipse around the origin, given the squared radii. Keep the order of the multiplications: another order rounds
    /// differently, which can change the result on the border.
    /// </summary>
    public static bool IsInEllipse(float positionX, float positionY, float sqrRangeX, float sqrRangeY)
        => sqrRangeX > 0 && sqrRangeY > 0
            && positionY * sqrRangeX * positionY + positionX * sqrRangeY * positionX <= sqrRangeX * sqrRangeY;

    /// <summary>The nearest of eight directions, counter-clockwise from 0 (along x) to 7; 2 is along y.</summary>
    public static int GetOrientation(Vector2 from, Vector2 to)
    {
        var angle = Arithmetic.Atan2(to.y - from.y, to.x - from.x) * 57.295780181884766 + 22.5;
        if (angle < 0) angle += 360;
        // an angle just below 0 is rounded to exactly 360
        return (int)(angle / 45) % 8;
    }

    public static Vector2 RotateByEllipse(float angle, float radiusX, float radiusY)
        => OnEllipse(angle * Arithmetic.DegreesToRadians, radiusX, radiusY);

    /// <summary>The position of one of several items that are distributed over an arc of the given angle.</summary>
    public static Vector2 ArrangeByEllipse(
        Vector2 center, int iteration, int count, float angle, float radiusX, float radiusY, float startAngle)
        => center + OnEllipse((angle / count * iteration + startAngle) * Arithmetic.DegreesToRadians, radiusX, radiusY);

    private static Vector2 OnEllipse(float radians, float radiusX, float radiusY)
        => new(Arithmetic.Sin(radians) * radiusX, Arithmetic.Cos(radians) * radiusY);

    /// <summary>
    /// The position of one of <paramref name="count"/> items on an arc around the origin. The arc starts at the side given by <paramref
    /// name="childAlignment"/>, turned clockwise by <paramref name="startAngle"/> degrees. With <paramref name="bothSided"/>, this is the middle of
    /// the arc instead. Call the method for all items in order, with the same <paramref name="prevIndex"/>, which starts at 0.
    /// </summary>
    public static Vector2 ArrangeByEllipse(
        TextAnchor childAlignment, int index, ref int prevIndex, int count, float radiusX, float radiusY,
        bool bothSided, bool bothSidedSorted, float startAngle, float maxAnglePerElement, float angle)
    {
        if (count <= 0)
        {
            prevIndex = index;
            return Vector2.zero;
        }
        var start = BearingOf(childAlignment) + startAngle;
        var step = angle / count;
        var isOpenArc = !bothSided && angle < 360;
        if (bothSided && bothSidedSorted) start += step / 2 - step * count / 2;
        if (bothSided && !bothSidedSorted)
        {
            index = int.IsOddInteger(index) ? prevIndex + index : prevIndex - index;
            if (int.IsEvenInteger(count)) start -= MathF.Min(step, maxAnglePerElement) / 2;
        }
        prevIndex = index;

        if (step > maxAnglePerElement) angle = angle * maxAnglePerElement / step;
        // the first and last items of an open arc are at its ends
        var steps = int.Max(isOpenArc ? count - 1 : count, 1);
        return RotateByEllipse(start + angle / steps * index, radiusX, radiusY);
    }

    private static float BearingOf(TextAnchor anchor) => anchor switch
    {
        TextAnchor.UpperLeft => -45,
        TextAnchor.UpperRight => 45,
        TextAnchor.MiddleLeft => -90,
        TextAnchor.MiddleRight => 90,
        TextAnchor.LowerLeft => -135,
        TextAnchor.LowerCenter => 180,
        TextAnchor.LowerRight => 135,
        _ => 0,
    };
}
