using KX;

namespace VL2;

/// <summary>Rows of icons that bend around something.</summary>
public static partial class Geometry
{
    /// <summary>
    /// The place of item <paramref name="index"/> of <paramref name="count"/> on an arc around the origin, which starts on the
    /// side of <paramref name="childAlignment"/>. <paramref name="bothSided"/> centres the arc on that side; unless
    /// <paramref name="bothSidedSorted"/>, the items then fill it alternately from its middle. For that, ask for all items in
    /// order and hand <paramref name="prevIndex"/> on from one call to the next, starting with 0.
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
        // the items of an open arc include both its ends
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
