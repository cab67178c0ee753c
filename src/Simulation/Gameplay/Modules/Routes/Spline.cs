using KX;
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
}
