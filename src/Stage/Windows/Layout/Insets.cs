using KX;

namespace Stage.Windows.Layout;

/// <summary>Distances for the four sides of a rectangle.</summary>
public readonly record struct Insets(float left, float top, float right, float bottom)
{
    public float width => left + right;
    public float height => top + bottom;
    public Vector2 size => new(width, height);

    public Rect Inside(Rect rect) => new(rect.x + left, rect.y + top,
        MathF.Max(0, rect.width - width), MathF.Max(0, rect.height - height));

    public static implicit operator Insets(float all) => new(all, all, all, all);
    public static implicit operator Insets((float horizontal, float vertical) both)
        => new(both.horizontal, both.vertical, both.horizontal, both.vertical);
    public static implicit operator Insets((float left, float top, float right, float bottom) each)
        => new(each.left, each.top, each.right, each.bottom);
}
