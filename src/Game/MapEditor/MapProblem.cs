using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor;

/// <summary>A problem with a map, with a text for the player.</summary>
/// <param name="places">The places of the problem, if any.</param>
/// <param name="isGrave">Whether the problem prevents trial matches.</param>
public sealed record MapProblem(LocalizationKey text, IReadOnlyList<Vector2> places, bool isGrave)
{
    /// <summary>The number of points at which a road is checked for obstacles.</summary>
    private const int Looks = 100;

    /// <summary>The distance that a hand-drawn road must keep from buildings that it doesn't connect.</summary>
    private const float Yard = 60;

    /// <summary>Returns the reason why a map can't be played yet.</summary>
    public static LocalizationKey Describe(MapHeader map) => Find(MapState.Of(map))?.text ?? "Editor|Unfinished";

    /// <summary>Returns the most important problem of a map, or null if there is none.</summary>
    public static MapProblem? Find(MapState state)
    {
        if (state.hasSaveFailed) return new("Editor|NotKept", [], isGrave: true);
        var points = state.map.pointsOnMap;
        var players = points.Select(point => point.startOwner).Where(owner => owner != null).Distinct().Count();
        if (players < 2) return new("Editor|Alone", [], isGrave: true);
        if (IsWithoutGoal(state, ModType.Domination)) return new("Editor|NoBeacon", [], isGrave: true); // nobody could win
        if (IsWithoutGoal(state, ModType.KingOfTheHill)) return new("Editor|NoThrone", [], isGrave: true);
        if (Burrows.FindLone(state.map) is { Length: > 0 } doors)
            return new("Editor|OneDoor", [.. doors.Select(door => points[door].position)], isGrave: false);
        if (state.hasRoads && FindLonely(state.map) is { Count: > 0 } lonely) return new("Editor|Lonely", lonely, isGrave: false);
        if (state.hasRoads && FindUselessWall(state.map) is { } wall) return wall;
        return FindBarred(state) is { Count: > 0 } barred ? new("Editor|Barred", barred, isGrave: false) : null;
    }

    private static bool IsWithoutGoal(MapState state, ModType mode) => state.header.HasModType(mode) && !state.map.points.HasGoal(mode);

    /// <summary>
    /// Returns the places of buildings that are cut off, because a road to at least one other building is missing. If the map is divided into two
    /// parts, only the buildings of the smaller part count as cut off, or all buildings if the parts are equal.
    /// </summary>
    private static List<Vector2> FindLonely(MapData map)
    {
        var buildings = map.pointsOnMap;
        int[] reached = [.. buildings.Select((_, from) => buildings.Where((_, to) => from == to || AreJoined(map, from, to)).Count())];
        var few = Array.Exists(reached, count => count <= buildings.Count / 2) ? buildings.Count / 2 : buildings.Count - 1;
        return [.. buildings.Where((_, i) => reached[i] <= few).Select(building => building.position)];
    }

    /// <summary>
    /// Returns a place on each hand-drawn road that leads through an obstacle, or too close to a building that it doesn't connect. The editor
    /// corrects hand-drawn roads only in the water.
    /// </summary>
    private static List<Vector2> FindBarred(MapState state)
    {
        var map = state.map;
        var passable = state.hasRoads ? 0 : ZoneType.Water; // until the roads are computed, fords may be missing
        var barriers = map.zones.list.FindAll(zone => zone.zoneType.HasFlag(ZoneType.Obstacle) && (zone.zoneType & passable) == 0);
        var buildings = map.pointsOnMap;
        return [.. from road in map.routes.list
                   where road.isDone
                   let way = StrokeConverter.Resample(road.points.ConvertAll(point => point.position), Looks)
                   let barred = Array.FindAll(way, position => barriers.Exists(zone => zone.IsPointInside(position)) || IsInYard(road, position))
                   where barred.Length > 0
                   select barred[barred.Length / 2]];

        bool IsInYard(MapRoutesModule.SplineRouteInfo road, Vector2 position)
            => buildings.Where((_, i) => i != road.pointFromId && i != road.pointToId)
            .Any(building => Vector2.Distance(building.position, position) < Yard);
    }

    private static MapProblem? FindUselessWall(MapData map)
    {
        var walls = map.destructibleObjects.list;
        return Find("Editor|WallBeside", wall => !map.routes.list.Exists(wall.Closes)) ?? Find("Editor|WallForEver", wall => !wall.CanFall(map));

        MapProblem? Find(LocalizationKey text, Predicate<DestructibleObjectInfo> isWrong)
            => walls.FindAll(isWrong) is { Count: > 0 } wrong ? new(text, wrong.ConvertAll(wall => wall.position), isGrave: false) : null;
    }

    private static bool AreJoined(MapData map, int from, int to) => !map.NeedsRoute(from, to) || map.routes.FindRoute(from, to, out _) != null;
}
