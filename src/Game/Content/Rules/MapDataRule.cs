/*
 * Goes through the routes once, checking their numbers and ends and collecting the joined pairs,
 * then looks for pairs of points that are still missing.
 */
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Content.Rules;

/// <summary>Players send their units from any building to any other, so each pair needs a route.</summary>
internal sealed class MapDataRule : RecordRule<MapData>
{
    protected override void Check(MapData map)
    {
        var count = map.points.list.Count;
        var joined = new HashSet<(int, int)>();
        for (var i = 0; i < map.routes.list.Count; i++)
        {
            var route = map.routes.list[i];
            // The direction doesn't matter: 3 to 1 and 1 to 3 both become (1, 3), so the second is
            // a duplicate.
            int from = int.Min(route.pointFromId, route.pointToId), to = int.Max(route.pointFromId, route.pointToId);
            Expect(from >= 0 && to < count && from != to, $"routes.list.{i}", $"The points are numbered from 0 to {count - 1}");
            // Numbers out of range are reported above; skipping them here keeps StartsAt from
            // indexing outside the list.
            Expect(from < 0 || to >= count || (StartsAt(map, route.pointFromId, route.points.FirstOrDefault()) && StartsAt(map, route.pointToId, route.points.LastOrDefault())), $"routes.list.{i}", "A building was moved: write the routes anew with \"Tools routes\"");
            Expect(joined.Add((from, to)), $"routes.list.{i}", $"There is another route between {from} and {to}");
        }
        // Here from is below to, as in the stored pairs. Points for which CompareScreenGroups is
        // false need no route.
        for (var from = 0; from < count; from++)
            for (var to = from + 1; to < count; to++)
                Expect(joined.Contains((from, to)) || !map.points.list[from].CompareScreenGroups(map.points.list[to]), "routes", $"No route joins the points {from} and {to}: write them with \"Tools routes\"");
    }

    /// <summary>
    /// A route without points has null as its ends and fails.
    /// </summary>
    private static bool StartsAt(MapData map, int point, MapRoutesModule.SplineRouteInfo.SplinePointInfo? end)
        => end != null && (map.points.list[point].position - end.position).magnitude < 1;
}
