using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>
/// The lanes of a route: smooth paths side by side from building to building, one for each column of units. Units know only
/// how far they have come, and every client finds their places by it, so the order of the operations here is part of the rules.
/// </summary>
public sealed partial class Spline
{
    private const int BETWEEN_NODE_COUNT = 10;

    private readonly LaneSettings settings;

    /// <summary>The index of the route.</summary>
    public readonly int id;

    /// <summary>The lanes: even ones to the left of the middle, odd ones to the right, each pair further out.</summary>
    public readonly SubSpline[] subSplines;

    /// <summary>The middle of the route, as the map draws it.</summary>
    public Vector2[] points = [];

    /// <summary>What everybody takes for the length of the route: that of its first lane.</summary>
    public float length => subSplines[0].length;

    /// <summary>Lanes that still need their points.</summary>
    public Spline(int subSplinesCount, LaneSettings settings, int id = 0)
    {
        this.settings = settings;
        this.id = id;
        subSplines = new SubSpline[subSplinesCount];
        for (var lane = 0; lane < subSplinesCount; lane++) subSplines[lane] = new SubSpline(this);
    }

    public Spline(int rowsCount, LaneSettings settings, int id, Vector2[] points, Offset[]? offsets = null,
        ZoneType[]? zoneFlags = null, float[]? slowdownCoefficients = null, Vector2[]?[]? rawNodes = null)
        : this(rowsCount, settings, id)
    {
        SetPoints(points, offsets, zoneFlags, slowdownCoefficients, rawNodes);
        Recalculate();
    }

    /// <summary>
    /// Without <paramref name="offsets"/> all lanes run in the middle; without <paramref name="rawNodes"/> they keep theirs.
    /// They follow the new points after <see cref="Recalculate"/>.
    /// </summary>
    public void SetPoints(Vector2[] points, Offset[]? offsets = null, ZoneType[]? zoneFlags = null,
        float[]? slowdownCoefficients = null, Vector2[]?[]? rawNodes = null)
    {
        this.points = points;
        this.zoneFlags = zoneFlags ?? new ZoneType[points.Length];
        this.slowdownCoefficients = slowdownCoefficients ?? new float[points.Length];
        for (var lane = 0; lane < subSplines.Length; lane++)
        {
            subSplines[lane].points = offsets == null ? [.. points] : Shift(points, offsets, lane);
            if (rawNodes != null && lane < rawNodes.Length) subSplines[lane].rawNodes = rawNodes[lane];
        }
        InitZoneNodes();
    }

    public void Recalculate()
    {
        foreach (var lane in subSplines) lane.Recalculate();
    }

    /// <summary>All lanes begin and end in the buildings themselves.</summary>
    private Vector2[] Shift(Vector2[] points, Offset[] offsets, int lane)
    {
        Vector2[] shifted = [.. points];
        for (var i = 1; i < points.Length - 1; i++)
            shifted[i] += GetOffset(points[i], points[i - 1], points[i + 1], offsets[i].GetOffset(lane), lane);
        return shifted;
    }

    private Vector2 GetOffset(Vector2 current, Vector2 previous, Vector2 next, float offsetValue, int lane)
    {
        var along = ((current - previous).normalized + (next - current).normalized).normalized;
        var distance = settings.GetDistanceFromMiddle(lane) + offsetValue;
        return new Vector2(along.y, -along.x) * (lane % 2 == 0 ? -distance : distance);
    }
}
