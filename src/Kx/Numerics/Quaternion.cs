namespace KX;

/// <summary>A rotation in space. On the map everything turns around the z axis, which points at the viewer.</summary>
public readonly record struct Quaternion(float x, float y, float z, float w)
{
    public static Quaternion identity => new(0, 0, 0, 1);

    public static Quaternion AroundZ(float degrees)
    {
        var half = degrees * Arithmetic.DegreesToRadians / 2;
        return new(0, 0, Arithmetic.Sin(half), Arithmetic.Cos(half));
    }

    /// <summary>How far the rotation turns the x axis on the map, in degrees from -180 to 180.</summary>
    public float zAngle => Arithmetic.Atan2(2 * (w * z + x * y), 1 - 2 * (y * y + z * z)) * Arithmetic.RadiansToDegrees;

    /// <summary>Turns at an even pace from one rotation to the other, the shorter way round.</summary>
    public static Quaternion Slerp(Quaternion from, Quaternion to, float t)
    {
        var cos = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w;
        var side = cos < 0 ? -1 : 1;
        var angle = Arithmetic.Acos(float.Min(cos * side, 1));
        var sin = Arithmetic.Sin(angle);
        // without an angle between them there is nothing to turn through
        if (sin == 0) return from;
        var (a, b) = (Arithmetic.Sin((1 - t) * angle) / sin, side * Arithmetic.Sin(t * angle) / sin);
        return new(a * from.x + b * to.x, a * from.y + b * to.y, a * from.z + b * to.z, a * from.w + b * to.w);
    }
}
