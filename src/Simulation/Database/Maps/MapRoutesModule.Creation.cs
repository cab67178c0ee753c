using KX;

namespace VL2.Database.Map;

public sealed partial class MapRoutesModule
{
    /// <summary>The length of the straight pieces with which a route leaves and enters its points.</summary>
    public const float defaultInOutLength = 100;

    /// <summary>A straight route. Which points it joins is for the caller to say.</summary>
    public static SplineRouteInfo CreateRouteInfo(Vector2 from, Vector2 to, bool makePointsBetween)
    {
        var step = (to - from).normalized * defaultInOutLength;
        Vector2 leaving = from + step, entering = to - step;
        var route = new SplineRouteInfo();
        route.SetWayPoints(makePointsBetween
            ? [from, leaving, (leaving + entering) / 2, entering, to]
            : [from, leaving, entering, to]);
        return route;
    }

    public static SplineRouteInfo CreateSplineRouteInfo(
        int idFrom, int idTo, IEnumerable<Vector2> nodes, IEnumerable<IEnumerable<Vector2>> splinePoints)
    {
        var route = new SplineRouteInfo { pointFromId = idFrom, pointToId = idTo };
        route.SetWayPoints(nodes);
        route.rawSplineLines = [.. splinePoints.Select(line => new SplineRouteInfo.RawSplineLine { rawNodes = [.. line] })];
        return route;
    }
}
