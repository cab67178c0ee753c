using KX;

namespace VoronoiNS;

/// <summary>
/// Divides a rectangle among sites, so that each position belongs to the nearest site. Each cell starts as the whole rectangle, and then loses the
/// parts that are nearer to other sites. This takes quadratic time, which is fine for the buildings of a map.
/// </summary>
public sealed class VoronoiGenerator
{
    /// <summary>Corners closer than this are merged, so that adjacent cells share exactly the same points.</summary>
    private const float CornerSize = 0.01f;

    private const int Bounds = -1;

    private readonly List<VoronoiSite> sites = [];
    private readonly List<Vector2> corners = [];

    /// <summary>
    /// A corner of a cell, and the index of the site beyond the edge that begins there, or <see cref="Bounds"/> at the border of the rectangle.
    /// </summary>
    private readonly record struct Corner(double x, double y, int neighbour);

    /// <summary>The borders between two cells within the rectangle.</summary>
    public List<VoronoiEdge> edges { get; } = [];

    /// <summary>Divides the rectangle. If several sites have the same position, only the first counts.</summary>
    public VoronoiGenerator(IReadOnlyList<Vector2> positions, IReadOnlyList<uint> colors, Rect bounds)
    {
        for (var i = 0; i < positions.Count; i++)
            if (!sites.Exists(site => site.coordinates == positions[i])) sites.Add(new(positions[i], colors[i]));
        for (var i = 0; i < sites.Count; i++) AddCell(i, bounds);
    }

    private void AddCell(int site, Rect bounds)
    {
        var cell = FindCell(site, bounds);
        var places = cell.ConvertAll(ShareCorner);
        for (var i = 0; i < cell.Count; i++)
        {
            if (places[i].Equals(places[(i + 1) % cell.Count])) continue;
            sites[site].region.Add(places[i]);
            if (cell[i].neighbour > site) edges.Add(new(sites[site], sites[cell[i].neighbour]));
        }
    }

    private List<Corner> FindCell(int site, Rect bounds)
    {
        List<Corner> cell =
        [
            new(bounds.xMin, bounds.yMin, Bounds), new(bounds.xMax, bounds.yMin, Bounds),
            new(bounds.xMax, bounds.yMax, Bounds), new(bounds.xMin, bounds.yMax, Bounds),
        ];
        for (var other = 0; other < sites.Count; other++)
            if (other != site) cell = CutOff(cell, site, other);
        return cell;
    }

    /// <summary>Returns the cell without the part that is nearer to the other site.</summary>
    private List<Corner> CutOff(List<Corner> cell, int site, int other)
    {
        Vector2 a = sites[site].coordinates, b = sites[other].coordinates;
        double dx = (double)b.x - a.x, dy = (double)b.y - a.y;
        double middleX = ((double)a.x + b.x) / 2, middleY = ((double)a.y + b.y) / 2;

        var rest = new List<Corner>(cell.Count + 1);
        for (var i = 0; i < cell.Count; i++)
        {
            Corner from = cell[i], to = cell[(i + 1) % cell.Count];
            double fromBeyond = Beyond(from), toBeyond = Beyond(to);
            if (fromBeyond <= 0) rest.Add(from);
            if (fromBeyond <= 0 == toBeyond <= 0) continue;
            var t = fromBeyond / (fromBeyond - toBeyond);
            var isLeaving = toBeyond > 0;
            rest.Add(new(from.x + (to.x - from.x) * t, from.y + (to.y - from.y) * t, isLeaving ? other : from.neighbour));
        }
        return rest;

        // positive for positions nearer to the other site
        double Beyond(Corner corner) => (corner.x - middleX) * dx + (corner.y - middleY) * dy;
    }

    private Vector2 ShareCorner(Corner corner)
    {
        var place = new Vector2((float)corner.x, (float)corner.y);
        foreach (var known in corners)
            if ((known - place).sqrMagnitude < CornerSize * CornerSize) return known;
        corners.Add(place);
        return place;
    }
}

/// <summary>A point whose cell is the part of the rectangle that is nearer to it than to any other site.</summary>
public sealed class VoronoiSite(Vector2 coordinates, uint color)
{
    public Vector2 coordinates { get; } = coordinates;
    public uint color { get; } = color;

    /// <summary>The corners of its cell, counter-clockwise.</summary>
    public List<Vector2> region { get; } = [];
}

public readonly record struct VoronoiEdge(VoronoiSite left, VoronoiSite right);
