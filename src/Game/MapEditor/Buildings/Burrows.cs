using VL2.Database;
using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>A burrow is one home with two doors: go in here, come out there. So both have the same owner and garrison.</summary>
public static class Burrows
{
    /// <summary>Doors that lead nowhere, the oldest first.</summary>
    public static int[] FindLone(MapData map) => [.. Enumerable.Range(0, map.pointsOnMap.Count)
        .Where(door => map.points.list[door].startType == PointType.Cave && FindOthers(map, door).Length == 0)
        .OrderBy(door => map.points.list[door].caveGroup)];

    /// <summary>The other doors to which a door leads; none if the building isn't a door.</summary>
    public static int[] FindOthers(MapData map, int door)
    {
        var (points, group) = (map.points.list, map.points.list[door].caveGroup);
        if (points[door].startType != PointType.Cave || group < 0) return [];
        return [.. Enumerable.Range(0, points.Count)
            .Where(other => other != door && points[other].startType == PointType.Cave && points[other].caveGroup == group)];
    }

    /// <summary>A new door belongs to the burrow that still lacks one, on each side alike. Otherwise it is the first of another burrow.</summary>
    public static void Join(MapData map, int door, Sides sides)
    {
        var added = FindImages(map, door, sides);
        var lone = FindLone(map).Except(added).FirstOrDefault(-1);
        Join(map, door, lone < 0 ? door : lone, sides);
    }

    /// <param name="known">The door to which the first one leads from now on.</param>
    public static void Join(MapData map, int door, int known, Sides sides)
    {
        var others = FindImages(map, known, sides);
        foreach (var (one, other) in FindImages(map, door, sides).Zip(others)) Link(map.points.list, one, other);
        foreach (var other in Enumerable.Reverse(others)) Follow(map, other);
    }

    /// <summary>Gives the other doors of a burrow what this door has.</summary>
    public static void Follow(MapData map, int door)
    {
        var points = map.points.list;
        foreach (var other in FindOthers(map, door))
        {
            points[other].startOwner = points[door].startOwner;
            points[other].values = Buildings.Copy(points[door], default).values;
        }
    }

    /// <summary>The door, and its image on each other side. Where a side has none, the door itself stands in its place.</summary>
    private static int[] FindImages(MapData map, int door, Sides sides)
        => [door, .. sides.images.Select(image => Sides.FindTwin(map, door, image) is >= 0 and var twin ? twin : door)];

    private static void Link(List<MapPointsModule.PointInfo> points, int one, int other)
    {
        if (points[other].caveGroup < 0) points[other].caveGroup = 1 + points.Max(point => point.caveGroup);
        var (group, before) = (points[other].caveGroup, points[one].caveGroup);
        points[one].caveGroup = group;
        if (before >= 0) points.FindAll(point => point.caveGroup == before).ForEach(point => point.caveGroup = group);
    }
}
