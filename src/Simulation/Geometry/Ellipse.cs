using KX;

namespace VL2;

/// <summary>An axis-aligned ellipse. Tiny differences are ignored in comparisons.</summary>
public struct Ellipse(Vector2 origin, Vector2 radius)
{
    public Vector2 origin = origin;
    public Vector2 radius = radius;

    public readonly bool Contains(Vector2 point) => Geometry.IsInEllipse(point, origin, radius.x, radius.y);

    public static bool operator ==(Ellipse a, Ellipse b) => a.origin == b.origin && a.radius == b.radius;
    public static bool operator !=(Ellipse a, Ellipse b) => !(a == b);
    public override readonly bool Equals(object? other) => other is Ellipse ellipse && this == ellipse;

    /// <summary>All ellipses have the same hash code, since those with tiny differences count as equal. Ellipses shouldn't be used as keys.</summary>
    public override readonly int GetHashCode() => 0;
}
