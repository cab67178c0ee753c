using KX;

namespace VoronoiNS;

/// <summary>The cells of a map, one for each site that has neighbours.</summary>
public sealed class VoronoiDiagram
{
    public OrderedDictionary<VoronoiSite, VoronoiCell> generatedCells { get; } = new();

    /// <summary>With <paramref name="use2DCoordsNot3D"/>, the positions of the cells use the x and y axes, otherwise x and z.</summary>
    public static VoronoiDiagram CreateDiagramFromVoronoiOutput(VoronoiGenerator voronoiGenerator, bool use2DCoordsNot3D)
    {
        var diagram = new VoronoiDiagram();
        foreach (var edge in voronoiGenerator.edges)
        {
            diagram.AddCell(edge.left, use2DCoordsNot3D);
            diagram.AddCell(edge.right, use2DCoordsNot3D);
        }
        return diagram;
    }

    private void AddCell(VoronoiSite site, bool use2DCoordsNot3D)
    {
        if (generatedCells.ContainsKey(site)) return;
        var (x, y) = (site.coordinates.x, site.coordinates.y);
        var cell = new VoronoiCell
        {
            position = use2DCoordsNot3D ? new(x, y, 0) : new(x, 0, y),
            color = site.color,
            region = site.region,
        };
        cell.Build();
        generatedCells.Add(site, cell);
    }
}

/// <summary>The area that belongs to a site.</summary>
public sealed class VoronoiCell
{
    public Vector3 position { get; set; }

    /// <summary>The number given to the site, such as the index of a campaign map.</summary>
    public uint color { get; set; }

    public List<Vector2> region { get; set; } = [];

    /// <summary>The edges of the region, each leading clockwise.</summary>
    public List<Line> lines { get; } = [];

    /// <summary>Recreates the lines from the region.</summary>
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
