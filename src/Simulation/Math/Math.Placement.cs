/*
 * Turns angles into places on an ellipse, a circle being one with equal radii. The public methods
 * differ in what they take: one angle in degrees, or the index of a thing among several. They all
 * end in OnEllipse, which works in radians around zero, and some add a center.
 */
using KX;

namespace VL2;

/// <summary>
/// Places on circles and ellipses. Angles are bearings in degrees: 0 points up, 90 to the right.
/// </summary>
public static partial class Math
{
    public static Vector2 RotateByEllipse(float angle, float radiusX, float radiusY)
        => OnEllipse(angle * Arithmetic.DegreesToRadians, radiusX, radiusY);

    public static Vector2 RotateByCircle(float angle, float radius) => RotateByEllipse(angle, radius, radius);

    public static Vector2 ArrangeByEllipse(Vector2 center, float angle, float radiusX, float radiusY, float startAngle)
        => center + RotateByEllipse(angle + startAngle, radiusX, radiusY);

    /// <summary>The place of one of several things that share an arc of the given angle.</summary>
    public static Vector2 ArrangeByEllipse(
        Vector2 center, int iteration, int count, float angle, float radiusX, float radiusY, float startAngle)
        => center + OnEllipse(BearingOf(iteration, count, angle, startAngle), radiusX, radiusY);

    public static Vector2 ArrangeByCircle(Vector3 center, int iteration, int count, float angle, float radius, float startAngle)
        => (Vector2)center + ArrangeByCircle(iteration, count, angle, radius, startAngle);

    public static Vector2 ArrangeByCircle(int iteration, int count, float angle, float radius, float startAngle)
        => OnEllipse(BearingOf(iteration, count, angle, startAngle), radius, radius);

    /// <summary>
    /// The arc is cut into count steps and its far end stays free, so a full circle doesn't put two
    /// things on one place: 360 shared by 4 gives 0, 90, 180, 270.
    /// </summary>
    private static float BearingOf(int iteration, int count, float angle, float startAngle)
        => angle * Arithmetic.DegreesToRadians / count * iteration + startAngle * Arithmetic.DegreesToRadians;

    /// <summary>
    /// Sine goes to x and cosine to y, so 0 gives (0, radiusY) and 90 degrees (radiusX, 0).
    /// </summary>
    private static Vector2 OnEllipse(float radians, float radiusX, float radiusY)
        => new(Arithmetic.Sin(radians) * radiusX, Arithmetic.Cos(radians) * radiusY);
}
