using VL2.Database.Map;

namespace VL2.Database.Rules;

/// <summary>The routes of a map must begin and end at its points, and join each pair of points between which units can march.</summary>
internal sealed class MapRoutesValidator : RecordValidator<MapData>
{
    public override bool isForFinished => true;

    protected override void Check(MapData map)
    {
        var error = FindError(map); // one error is enough: the command fixes them all
        Expect(error == null, "routes",
            $"{error}. Write the routes anew: dotnet run --project src/Tools -- routes {map.name.Split('.')[0]["maps/".Length..]}");
    }

    private static string? FindError(MapData map)
    {
        var count = map.points.list.Count;
        var joined = new HashSet<(int, int)>();
        foreach (var route in map.routes.list)
        {
            int from = int.Min(route.pointFromId, route.pointToId), to = int.Max(route.pointFromId, route.pointToId);
            if (from < 0 || to >= count || from == to)
                return $"A route joins {from} and {to}, and the points are numbered from 0 to {count - 1}";
            if (!joined.Add((from, to))
                && map.routes.list.Exists(other => other != route && other.Joins(from, to) && map.AreClosedAlike(other, route)))
                return $"Two routes join the points {from} and {to}, and no wall closes only one of them";
            if (!StartsAt(map, route.pointFromId, route.points.FirstOrDefault())) return $"The point {route.pointFromId} was moved";
            if (!StartsAt(map, route.pointToId, route.points.LastOrDefault())) return $"The point {route.pointToId} was moved";
        }
        for (var from = 0; from < count; from++)
            for (var to = from + 1; to < count; to++)
                if (!joined.Contains((from, to)) && map.NeedsRoute(from, to))
                    return $"No route joins the points {from} and {to}";
        return null;
    }

    private static bool StartsAt(MapData map, int point, MapRoutesModule.SplineRouteInfo.SplinePointInfo? end)
        => end != null && (map.points.list[point].position - end.position).magnitude < 1;
}
