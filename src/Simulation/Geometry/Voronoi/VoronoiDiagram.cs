namespace VoronoiNS;

/// <summary>The cells of a map, one for each site that has neighbours.</summary>
public sealed class VoronoiDiagram
{
    public OrderedDictionary<VoronoiSite, VoronoiCell> generatedCells { get; } = new();

    /// <summary>Cells lie on the x and y axes, or on x and z without <paramref name="use2DCoordsNot3D"/>.</summary>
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
