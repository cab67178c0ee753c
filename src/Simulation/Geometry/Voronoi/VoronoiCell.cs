using KX;

namespace VoronoiNS;

/// <summary>What one site owns of the map.</summary>
public sealed class VoronoiCell
{
    public Vector3 position { get; set; }

    /// <summary>Whose it is. Users may paint it over.</summary>
    public uint color { get; set; }

    public List<Vector2> region { get; set; } = [];

    /// <summary>The edges of the region, clockwise.</summary>
    public List<Line> lines { get; } = [];

    /// <summary>Draws the lines anew, after the region.</summary>
    public void Build()
    {
        lines.Clear();
        if (region.Count == 0) return;
        var center = Vector2.zero;
        foreach (var corner in region) center += corner;
        center /= region.Count;
        for (var i = 1; i < region.Count; i++) lines.Add(new(center, region[i], region[i - 1]));
        lines.Add(new(center, region[0], region[^1]));
    }
}
