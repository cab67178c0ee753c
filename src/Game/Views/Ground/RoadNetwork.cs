using KX;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>
/// Chooses which routes between buildings become visible roads: all that were drawn by hand, and enough others to connect the buildings without long
/// detours between neighbours.
/// </summary>
internal static class RoadNetwork
{
    private const float LongestDetour = 2.2f;
    private const float LongestShortcut = 620;

    public static List<MapRoutesModule.SplineRouteInfo> Choose(MapData map)
    {
        var count = map.points.list.Count;
        var distance = new float[count, count];
        for (var i = 0; i < count; i++)
            for (var j = 0; j < count; j++) distance[i, j] = i == j ? 0 : float.PositiveInfinity;

        var roads = new List<MapRoutesModule.SplineRouteInfo>();
        // routes of equal length are evaluated together, so that symmetric sides of a map get the same roads
        foreach (var group in map.routes.list.GroupBy(route => MathF.Round(LengthOf(route))).OrderBy(group => group.Key))
        {
            var worthy = group.Where(route => route.isDone || IsWorthIt(distance[route.pointFromId, route.pointToId], group.Key)).ToArray();
            foreach (var route in worthy) Build(route, group.Key);
        }
        return roads;

        void Build(MapRoutesModule.SplineRouteInfo route, float length)
        {
            roads.Add(route);
            for (var i = 0; i < count; i++)
                for (var j = 0; j < count; j++)
                    distance[i, j] = MathF.Min(distance[i, j], MathF.Min(
                        distance[i, route.pointFromId] + length + distance[route.pointToId, j],
                        distance[i, route.pointToId] + length + distance[route.pointFromId, j]));
        }
    }

    private static bool IsWorthIt(float detour, float length)
        => float.IsPositiveInfinity(detour) || (length < LongestShortcut && detour > length * LongestDetour);

    private static float LengthOf(MapRoutesModule.SplineRouteInfo route)
        => route.points.Zip(route.points.Skip(1), (from, to) => (to.position - from.position).magnitude).Sum();
}

/// <summary>
/// The roads of a map and the positions of its buildings, for the picture of the land. Keeping all routes instead would take much more memory.
/// </summary>
internal sealed record RoadLayout(Vector2[][] roads, Vector2[] buildings)
{
    public static RoadLayout Of(MapData map) => new(
        [.. RoadNetwork.Choose(map).Select(road => road.points.Select(point => point.position).ToArray())],
        [.. map.pointsOnMap.Select(point => point.position)]);
}
