using KX;

namespace VL2;

/// <summary>Angles, in degrees, and turns in space.</summary>
public static class Vector3Ext
{
    /// <summary>From v1 to v2, positive when turning about <paramref name="n"/>.</summary>
    public static float AngleSigned(Vector3 v1, Vector3 v2, Vector3 n)
        => Arithmetic.Atan2(Vector3.Dot(n, Vector3.Cross(v1, v2)), Vector3.Dot(v1, v2)) * Arithmetic.RadiansToDegrees;

    /// <summary>Turns about the y axis.</summary>
    public static Vector3 Rotate(this Vector3 v, float angle) => Rotate(v, angle, new Vector3(0, 1, 0));

    /// <summary>Turns about <paramref name="normal"/>, of any length; one without a direction turns nothing.</summary>
    public static Vector3 Rotate(this Vector3 v, float angle, Vector3 normal)
    {
        var axis = normal.normalized;
        if (axis == Vector3.zero) return v;
        var radians = angle * Arithmetic.DegreesToRadians;
        var cos = Arithmetic.Cos(radians);
        return v * cos + Vector3.Cross(axis, v) * Arithmetic.Sin(radians) + axis * (Vector3.Dot(axis, v) * (1 - cos));
    }

    public static Vector3 RotateAround(this Vector3 v, Vector3 pivot, float angle, Vector3 normal)
        => pivot + Rotate(v - pivot, angle, normal);
}
