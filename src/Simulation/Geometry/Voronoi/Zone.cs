using KX;

namespace VoronoiNS;

/// <summary>The outline of a territory.</summary>
public sealed class Zone(int color)
{
    /// <summary>Whose territory it is.</summary>
    public int color { get; } = color;

    /// <summary>The corners in walking order, each once.</summary>
    public List<Point> points { get; } = [];

    /// <summary>A corner, and the middle of the cell that it came from.</summary>
    public readonly record struct Point(Vector2 point, Vector2 cell)
    {
        /// <summary>The corner moved to the right of the way from the corner before it to the one after.</summary>
        public Vector3 GetWithOffset(float offset, Vector2 prev, Vector2 next)
        {
            var way = ((next - point).normalized + (point - prev).normalized).normalized;
            return point + new Vector2(way.y, -way.x) * offset;
        }
    }
}
