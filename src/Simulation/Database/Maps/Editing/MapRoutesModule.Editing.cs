namespace VL2.Database.Map;

public sealed partial class MapRoutesModule
{
    /// <summary>Removes the calculated routes, so that they can be calculated again. Routes drawn by hand stay.</summary>
    public void Forget() => list.RemoveAll(route => !route.isDone);

    /// <summary>Connects all points by straight routes.</summary>
    public void Setup(List<MapPointsModule.PointInfo> points)
    {
        list = [];
        for (var from = 0; from < points.Count; from++)
            for (var to = from + 1; to < points.Count; to++)
            {
                var route = CreateRouteInfo(points[from].position, points[to].position, false);
                (route.pointFromId, route.pointToId) = (from, to);
                list.Add(route);
            }
    }

    /// <summary>Adds a route, or replaces the existing one between the same points.</summary>
    public void SetRawSplines(SplineRouteInfo route)
    {
        var index = list.FindIndex(other => route.Joins(other.pointFromId, other.pointToId));
        if (index < 0) list.Add(route);
        else list[index] = route;
    }

    /// <summary>Removes all routes of a point.</summary>
    public void Remove(int pointIndex) => list.RemoveAll(route => route.pointFromId == pointIndex || route.pointToId == pointIndex);
}
