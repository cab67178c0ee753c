using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.MapEditor;

/// <summary>What keeps people from playing on a land as it is, in their own words.</summary>
/// <param name="places">Where it is seen, if anywhere.</param>
/// <param name="isGrave">Nobody can play there at all.</param>
public sealed record LandFault(LocalizationKey text, IReadOnlyList<Vector2> places, bool isGrave)
{
    /// <summary>What a map needs that can't be played yet.</summary>
    public static LocalizationKey Describe(MapHeader map) => Find(MapState.Of(map))?.text ?? "Editor|Unfinished";

    /// <summary>The worst one, if there is any.</summary>
    public static LandFault? Find(MapState state)
    {
        if (state.isRefused) return new("Editor|NotKept", [], isGrave: true);
        var points = state.map.pointsOnMap;
        var players = points.Select(point => point.startOwner).Where(owner => owner != null).Distinct().Count();
        if (players < 2) return new("Editor|Alone", [], isGrave: true);
        if (!state.hasRoads) return null; // they are still being found
        var lonely = FindLonely(points, state.map.routes.list);
        return lonely.Count > 0 ? new("Editor|Lonely", lonely, isGrave: false) : null;
    }

    /// <summary>The buildings to which no road leads from the one that most others reach.</summary>
    private static List<Vector2> FindLonely(List<MapPointsModule.PointInfo> points, List<MapRoutesModule.SplineRouteInfo> roads)
    {
        var reached = Enumerable.Range(0, points.Count).Select(FindNeighbours).MaxBy(neighbours => neighbours.Count)!;
        return [.. points.Where((_, i) => !reached.Contains(i)).Select(point => point.position)];

        HashSet<int> FindNeighbours(int building)
            => [building, .. Enumerable.Range(0, points.Count).Where(other => roads.Exists(road => road.Joins(building, other)))];
    }
}
