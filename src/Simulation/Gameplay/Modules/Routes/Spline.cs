using KX;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>
/// The lanes of a route: smooth paths side by side from building to building, one for each column of units. Units know only
/// how far they have come, and every client finds their places by it, so the order of the operations here is part of the rules.
/// </summary>
public sealed partial class Spline
{
    public const float towerCoverageSplineSampleApproximateLength = 10;
    public const int towerCoverageRangesCount = 20;
    public const float towerCoverageRangeStep = 50;

    private readonly LaneSettings settings;
    private readonly RouteZones zones;

    /// <summary>How much of the route towers reach; none where that doesn't matter, as to those who fly.</summary>
    private readonly TowerCoverage? towerCoverage;

    /// <summary>The lanes: even ones to the left of the middle, odd ones to the right, each pair further out.</summary>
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

    /// <summary>What everybody takes for the length of the route: that of its first lane.</summary>
    public readonly float length;

    /// <summary>The length by which computer players compare routes: stretches on which units are slow count as longer.</summary>
    public readonly float aiLength;

    /// <summary>How much of the route lies in zones of some kind.</summary>
    public float GetLengthIn(ZoneType type) => zones.GetLengthIn(type);

    /// <summary>How much of the route a tower reaches.</summary>
    /// <param name="index">The index of the point where the tower stands.</param>
    public float GetTowerCoverageDistance(int index, float range) => towerCoverage?.GetDistance(index, range) ?? 0;

    /// <summary>
    /// The part of the route that lies between its beginning and a unit. Units count their way on the first lane, and stand on
    /// their own where the same part of it lies behind them.
    /// </summary>
    public float GetProgress(float currentDistance, bool direction)
        => (direction ? currentDistance : length - currentDistance) / length;

    /// <summary>Where somebody is who has come so far.</summary>
    public Vector2 GetPosition(int lane, float currentDistance, bool direction)
    {
        var way = subSplines[lane];
        return way.GetPosition(way.length * GetProgress(currentDistance, direction), out _);
    }

    /// <summary>Adds the lanes that cross the ellipse. One that only touches it doesn't count.</summary>
    public void IntersectWithEllipse(Vector2 center, float radiusX, float radiusY, bool direction, List<Crossing> crossings)
    {
        for (var lane = 0; lane < subSplines.Length; lane++)
        {
            var (from, to) = subSplines[lane].IntersectWithEllipse(center, radiusX, radiusY, direction);
            if (from != to) crossings.Add(new(lane, from, to));
        }
    }

    /// <summary>The places through which a lane leads: those of the route moved to the side, unless the map draws its own.</summary>
    private Vector2[] GetWay(MapRoutesModule.SplineRouteInfo route, int lane)
    {
        if (lane < route.rawSplineLines.Count && route.rawSplineLines[lane].rawNodes is { Count: > 1 } drawn) return [.. drawn];
        var points = route.points;
        Vector2[] way = [.. points.Select(point => point.position)];
        // all lanes begin and end in the buildings themselves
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

    /// <summary>Where somebody who walks a lane enters and leaves an area.</summary>
    public readonly record struct Crossing(int lane, float fromDistance, float toDistance);

    /// <summary>How much further to the side each lane passes one point of the route than it would by itself.</summary>
    public sealed class Offset
    {
        public const int LanesCount = 8;

        public float[] offsets = new float[LanesCount];

        /// <summary>Whether nobody has set it by hand: then it follows from what stands beside the route.</summary>
        public bool isAutoGenerated;

        public float GetOffset(int lane) => offsets[lane];
    }
}

/// <summary>What the zones of the map do along the middle of a route. Distances count from its first building.</summary>
internal sealed class RouteZones(List<MapRoutesModule.SplineRouteInfo.SplinePointInfo> points)
{
    private readonly Stretch[] stretches = GetStretches(points);

    /// <summary>The length of the route from building to building.</summary>
    public float length => stretches[^1].end;

    /// <summary>The length of the route where stretches on which units are slow count as longer.</summary>
    public float GetSlowLength() => stretches.Sum(stretch => (stretch.end - stretch.start) * stretch.slowdown);

    public float GetLengthIn(ZoneType type)
    {
        var length = 0f;
        foreach (var stretch in stretches)
            if ((stretch.zones & type) != 0) length += stretch.end - stretch.start;
        return length;
    }

    /// <param name="slowdown">1 where nothing slows units down.</param>
    public void Find(float distance, out ZoneType zoneType, out float slowdown)
    {
        (zoneType, slowdown) = (ZoneType.None, 1);
        foreach (var stretch in stretches)
        {
            if (distance < stretch.start || distance > stretch.end) continue;
            (zoneType, slowdown) = (stretch.zones, stretch.slowdown);
            return;
        }
    }

    /// <summary>The stretches from each point of the route to the next. One lies in a zone when both its ends do.</summary>
    private static Stretch[] GetStretches(List<MapRoutesModule.SplineRouteInfo.SplinePointInfo> points)
    {
        var stretches = new Stretch[int.Max(0, points.Count - 1)];
        var start = 0f;
        for (var i = 0; i < stretches.Length; i++)
        {
            var (from, to) = (points[i], points[i + 1]);
            var end = start + Vector2.Distance(from.position, to.position);
            var zones = from.zoneFlags & to.zoneFlags;
            var slowdown = (zones & ZoneType.Slowdown) != 0 ? MathF.Max(from.slowdownCoefficient, to.slowdownCoefficient) : 0;
            stretches[i] = new(start, end, zones, slowdown > 0 ? slowdown : 1);
            start = end;
        }
        return stretches;
    }

    private readonly record struct Stretch(float start, float end, ZoneType zones, float slowdown);
}

/// <summary>What the rules of a match say about lanes, in units of the map.</summary>
/// <param name="columnsPadding">How far it is from one lane to the next.</param>
/// <param name="alphaFadeThreshold">The way on which units fade in at the start of a lane, and out at its end.</param>
/// <param name="pathPointOffset">How far from the middle of a building its lanes begin and end.</param>
public sealed record LaneSettings(
    float columnsPadding = 30, float alphaFadeThreshold = 20, float pathPointOffset = 100)
{
    /// <summary>How far a lane runs from the middle of the route. Two neighbours, one on each side, run equally far.</summary>
    public float GetDistanceFromMiddle(int lane) => columnsPadding * (lane / 2 + 0.5f);

    public static LaneSettings Of(BattleParametersInfo parameters, bool isFlying = false) => new(
        isFlying ? parameters.units.flyColumnsPadding : parameters.units.columnsPadding,
        parameters.units.alphaFadeThreshold, parameters.routeVisualizer.pathPointOffset);
}
