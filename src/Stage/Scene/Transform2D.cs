using KX;

namespace Stage.Scene;

/// <summary>An affine transform: x' = a x + c y + tx, y' = b x + d y + ty.</summary>
public readonly record struct Transform2D(float a, float b, float c, float d, float tx, float ty)
{
    public static Transform2D identity => new(1, 0, 0, 1, 0, 0);

    public static Transform2D From(Vector2 position, Vector2 scale, float degrees)
    {
        if (degrees == 0) return new(scale.x, 0, 0, scale.y, position.x, position.y);
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new(cos * scale.x, sin * scale.x, -sin * scale.y, cos * scale.y, position.x, position.y);
    }

    /// <summary>Combines two transforms: applies the inner one first, then this one.</summary>
    public Transform2D Of(in Transform2D inner) => new(
        a * inner.a + c * inner.b,
        b * inner.a + d * inner.b,
        a * inner.c + c * inner.d,
        b * inner.c + d * inner.d,
        a * inner.tx + c * inner.ty + tx,
        b * inner.tx + d * inner.ty + ty);

    public Vector2 Apply(Vector2 point) => new(a * point.x + c * point.y + tx, b * point.x + d * point.y + ty);

    /// <summary>Transforms a rectangle. Only for transforms without rotation.</summary>
    public Rect ApplyToRect(Rect rect)
    {
        var (first, last) = (Apply(rect.position), Apply(rect.position + rect.size));
        return new(first.x, first.y, last.x - first.x, last.y - first.y);
    }

    /// <summary>The inverse transform. If the scale is 0 there is none, and the result maps everything to the origin.</summary>
    public Transform2D Inverse()
    {
        var determinant = a * d - b * c;
        if (determinant == 0) return default;
        var f = 1 / determinant;
        return new(d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f);
    }
}
