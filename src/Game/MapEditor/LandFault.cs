using KX;
using KX.Content;
using VL2.Database;

namespace VL2.MapEditor;

/// <summary>What keeps people from playing on a land as it is, in their own words.</summary>
/// <param name="places">Places at which the fault is seen, if any.</param>
/// <param name="isGrave">Whether nobody can play there at all.</param>
public sealed record LandFault(LocalizationKey text, IReadOnlyList<Vector2> places, bool isGrave)
{
    /// <summary>Says what a map lacks on which nobody can play yet.</summary>
    public static LocalizationKey Describe(MapHeader map) => Find(MapState.Of(map))?.text ?? "Editor|Unfinished";

    /// <summary>The worst fault of a land, if there is any.</summary>
    public static LandFault? Find(MapState state)
    {
        if (state.isRefused) return new("Editor|NotKept", [], isGrave: true);
        var points = state.map.pointsOnMap;
        var players = points.Select(point => point.startOwner).Where(owner => owner != null).Distinct().Count();
        if (players < 2) return new("Editor|Alone", [], isGrave: true);
        if (Burrows.FindLone(state.map) is { Length: > 0 } doors)
            return new("Editor|OneDoor", [.. doors.Select(door => points[door].position)], isGrave: false);
        if (!state.hasRoads) return null; // they are still being found
        var lonely = FindLonely(state.map);
        return lonely.Count > 0 ? new("Editor|Lonely", lonely, isGrave: false) : null;
    }

    /// <summary>
    /// The buildings from which roads lead to half of all or fewer: where water parts a land in the middle, nobody can say which half is cut off. If
    /// there are none, then those to which any road is missing.
    /// </summary>
    private static List<Vector2> FindLonely(MapData map)
    {
        var buildings = map.pointsOnMap;
        int[] reached = [.. buildings.Select((_, from) => buildings.Where((_, to) => from == to || AreJoined(map, from, to)).Count())];
        var few = Array.Exists(reached, count => count <= buildings.Count / 2) ? buildings.Count / 2 : buildings.Count - 1;
        return [.. buildings.Where((_, i) => reached[i] <= few).Select(building => building.position)];
    }

    private static bool AreJoined(MapData map, int from, int to) => !map.NeedsRoute(from, to) || map.routes.FindRoute(from, to, out _) != null;
}
