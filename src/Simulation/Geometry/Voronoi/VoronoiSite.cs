using KX;

namespace VoronoiNS;

/// <summary>A place that owns all that is nearer to it than to any other.</summary>
public sealed class VoronoiSite(Vector2 coordinates, uint color)
{
    public Vector2 coordinates { get; } = coordinates;
    public uint color { get; } = color;

    /// <summary>The corners of what it owns, counter-clockwise.</summary>
    public List<Vector2> region { get; } = [];
}

public readonly record struct VoronoiEdge(VoronoiSite left, VoronoiSite right);
