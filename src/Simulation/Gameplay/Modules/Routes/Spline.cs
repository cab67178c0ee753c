using KX;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>
/// The lanes of a route: smooth paths between two buildings, one for each column of units. All clients must calculate the same positions, so the
/// order of the calculations must not change.
/// </summary>
public sealed partial class Spline
{
    public const float towerCoverageSplineSampleApproximateLength = 10;
    public const int towerCoverageRangesCount = 20;
    public const float towerCoverageRangeStep = 50;

    private readonly LaneSettings settings;
    private readonly RouteZones zones;

    /// <summary>The length of the route that a tower on each point would cover; null where it isn't measured, such as on flying routes.</summary>
    private readonly TowerCoverage? towerCoverage;

    /// <summary>The lanes, from the middle of the route outwards, alternately on the left and on the right.</summary>
    public readonly SubSpline[] subSplines;

    public Spline(MapRoutesModule.SplineRouteInfo route, int lanesCount, LaneSettings settings, TowerCoverageScan? towers = null)
    {
        this.settings = settings;
        zones = new(route.points);
        if (towers != null) towerCoverage = new(this, towers);
        aiLength = zones.GetSlowLength();
        subSplines = [.. Enumerable.Range(0, lanesCount).Select(lane => new SubSpline(this, GetWay(route, lane)))];
        length = subSplines[0].length;
    }

    /// <summary>The length of the first lane, which is used as the length of the route.</summary>
    public readonly float length;

    /// <summary>The length that computer players use for the route. Sections where units are slower count as longer.</summary>
    public readonly float aiLength;

    /// <summary>The length of the route within zones of this type.</summary>
    public float GetLengthIn(ZoneType type) => zones.GetLengthIn(type);

    /// <summary>The length of the route that a tower on a point would cover. Sections where units are slower count as longer.</summary>
    /// <param name="index">The index of the point.</param>
    public float GetTowerCoverageDistance(int index, float range) => towerCoverage?.GetDistance(index, range) ?? 0;

    /// <summary>
    /// The position of a unit as a fraction of the route: 0 at the start of the route and 1 at its end, even for units that move backwards. The
    /// distance is measured along the first lane, whichever lane the unit uses.
    /// </summary>
    public float GetProgress(float currentDistance, bool direction)
        => (direction ? currentDistance : length - currentDistance) / length;

    /// <summary>The position of a unit that has covered this distance.</summary>
    public Vector2 GetPosition(int lane, float currentDistance, bool direction)
    {
        var way = subSplines[lane];
        return way.GetPosition(way.length * GetProgress(currentDistance, direction), out _);
    }

    /// <summary>Adds a crossing for each lane that has at least two nodes inside the ellipse.</summary>
    public void IntersectWithEllipse(Vector2 center, float radiusX, float radiusY, bool direction, List<LaneSection> crossings)
    {
        for (var lane = 0; lane < subSplines.Length; lane++)
        {
            var (from, to) = subSplines[lane].IntersectWithEllipse(center, radiusX, radiusY, direction);
            if (from != to) crossings.Add(new(lane, from, to));
        }
    }

    /// <summary>The points of a lane: those of the route shifted sideways, unless the map defines its own.</summary>
    private Vector2[] GetWay(MapRoutesModule.SplineRouteInfo route, int lane)
    {
        if (lane < route.rawSplineLines.Count && route.rawSplineLines[lane].rawNodes is { Count: > 1 } drawn) return [.. drawn];
        var points = route.points;
        Vector2[] way = [.. points.Select(point => point.position)];
        // the first and last points are the buildings, which all lanes share
        for (var i = 1; i < way.Length - 1; i++)
            way[i] += GetOffset(points[i].position, points[i - 1].position, points[i + 1].position, points[i].offset.GetOffset(lane), lane);
        return way;
    }

    private Vector2 GetOffset(Vector2 current, Vector2 previous, Vector2 next, float offsetValue, int lane)
    {
        var along = ((current - previous).normalized + (next - current).normalized).normalized;
        var distance = settings.GetDistanceFromMiddle(lane) + offsetValue;
        return new Vector2(along.y, -along.x) * (lane % 2 == 0 ? -distance : distance);
    }

    /// <summary>The distances at which a lane enters and leaves an area.</summary>
    public readonly record struct LaneSection(int lane, float fromDistance, float toDistance);

    /// <summary>The additional sideways offset of each lane at a point of the route.</summary>
    public sealed class Offset
    {
        public const int LanesCount = 8;

        public float[] offsets = new float[LanesCount];

        /// <summary>Whether the offsets are calculated, not set by hand.</summary>
        public bool isAutoGenerated;

        public float GetOffset(int lane) => offsets[lane];
    }
}

/// <summary>The zones along the centre of a route. Distances are measured from the first building.</summary>
internal sealed class RouteZones(List<MapRoutesModule.SplineRouteInfo.SplinePointInfo> points)
{
    private readonly ZoneSection[] sections = GetSections(points);

    /// <summary>The length of the route between the two buildings.</summary>
    public float length => sections[^1].end;

    /// <summary>The length of the route, with each section multiplied by its slowdown.</summary>
    public float GetSlowLength() => sections.Sum(zoneSection => (zoneSection.end - zoneSection.start) * zoneSection.slowdown);

    public float GetLengthIn(ZoneType type)
    {
        var length = 0f;
        foreach (var zoneSection in sections)
            if ((zoneSection.zones & type) != 0) length += zoneSection.end - zoneSection.start;
        return length;
    }

    /// <param name="slowdown">The number by which the speed of units is divided at this distance.</param>
    public void Find(float distance, out ZoneType zoneType, out float slowdown)
    {
        (zoneType, slowdown) = (ZoneType.None, 1);
        foreach (var zoneSection in sections)
        {
            if (distance < zoneSection.start || distance > zoneSection.end) continue;
            (zoneType, slowdown) = (zoneSection.zones, zoneSection.slowdown);
            return;
        }
    }

    /// <summary>The sections between the points of the route, each with the zone types that both its ends share.</summary>
    private static ZoneSection[] GetSections(List<MapRoutesModule.SplineRouteInfo.SplinePointInfo> points)
    {
        var sections = new ZoneSection[int.Max(0, points.Count - 1)];
        var start = 0f;
        for (var i = 0; i < sections.Length; i++)
        {
            var (from, to) = (points[i], points[i + 1]);
            var end = start + Vector2.Distance(from.position, to.position);
            var zones = from.zoneFlags & to.zoneFlags;
            var slowdown = (zones & ZoneType.Slowdown) != 0 ? MathF.Max(from.slowdownCoefficient, to.slowdownCoefficient) : 0;
            sections[i] = new(start, end, zones, slowdown > 0 ? slowdown : 1);
            start = end;
        }
        return sections;
    }

    private readonly record struct ZoneSection(float start, float end, ZoneType zones, float slowdown);
}

/// <summary>The settings of lanes, in map units.</summary>
/// <param name="columnsPadding">The distance between neighbouring lanes.</param>
/// <param name="alphaFadeThreshold">The distance over which units fade in at the start of a lane and out at its end.</param>
/// <param name="pathPointOffset">The distance between the centre of a building and the ends of its lanes.</param>
public sealed record LaneSettings(
    float columnsPadding = 30, float alphaFadeThreshold = 20, float pathPointOffset = 100)
{
    /// <summary>The distance between a lane and the centre of the route. Lanes 0 and 1 are the innermost, one on each side.</summary>
    public float GetDistanceFromMiddle(int lane) => columnsPadding * (lane / 2 + 0.5f);

    public static LaneSettings Of(BattleParametersInfo parameters, bool isFlying = false) => new(
        isFlying ? parameters.units.flyColumnsPadding : parameters.units.columnsPadding,
        parameters.units.alphaFadeThreshold, parameters.routeVisualizer.pathPointOffset);
}
