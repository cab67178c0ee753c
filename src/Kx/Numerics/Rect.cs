namespace KX;

/// <summary>An axis-aligned rectangle, given by its size and the corner with the smallest x and y.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public float xMin => x;
    public float yMin => y;
    public float xMax => x + width;
    public float yMax => y + height;
    public Vector2 position => new(x, y);
    public Vector2 size => new(width, height);
    public Vector2 center => new(x + width / 2, y + height / 2);

    public bool Contains(Vector2 point) => point.x >= x && point.x < xMax && point.y >= y && point.y < yMax;

    public bool Overlaps(Rect other) => other.x < xMax && x < other.xMax && other.y < yMax && y < other.yMax;

    /// <summary>The area that both rectangles cover; empty if they don't overlap.</summary>
    public Rect Intersect(Rect other)
    {
        var (left, top) = (MathF.Max(x, other.x), MathF.Max(y, other.y));
        return new(left, top, MathF.Max(0, MathF.Min(xMax, other.xMax) - left), MathF.Max(0, MathF.Min(yMax, other.yMax) - top));
    }

    /// <summary>The rectangle with each side moved inwards by <paramref name="by"/>, or outwards if that is negative.</summary>
    public Rect Inset(float by) => new(x + by, y + by, width - 2 * by, height - 2 * by);
}
