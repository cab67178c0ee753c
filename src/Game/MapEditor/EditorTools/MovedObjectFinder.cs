using KX;
using VL2.Database;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.EditorTools;

/// <summary>Finds a building or object again in another state of the map, where its index may differ.</summary>
internal static class MovedObjectFinder
{
    /// <returns>The building's index in the other state; -1 if it doesn't exist there.</returns>
    public static int Find(int building, MapData before, MapData now)
        => Find(building, FindPlaces(before), FindPlaces(now));

    public static MapObject? Find(MapObject mapObject, MapData before, MapData now)
    {
        var index = Find(mapObject.index, FindPlaces(mapObject.list, before), FindPlaces(mapObject.list, now));
        return index >= 0 && mapObject.list.Get(now, index) != null ? mapObject with { index = index } : null;
    }

    /// <summary>
    /// Returns the new index of an object; -1 if it was removed. An object that is no longer at its place counts as moved if the number of objects is
    /// still the same.
    /// </summary>
    private static int Find(int index, Vector2[] before, Vector2[] now)
        => Array.IndexOf(now, before[index]) is >= 0 and var there ? there : now.Length == before.Length ? index : -1;

    private static Vector2[] FindPlaces(MapData map) => [.. map.pointsOnMap.Select(point => point.position)];

    private static Vector2[] FindPlaces(MapObjectList list, MapData map) => [.. Enumerable.Range(0, list.Count(map))
        .Select(i => list.Get(map, i) is { } shape ? StrokeConverter.MiddleOf(shape) : Vector2.zero)];
}
