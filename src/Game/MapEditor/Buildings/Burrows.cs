using VL2.Database;
using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>
/// Finds and connects the doors of burrows. Units can travel between the doors of a burrow, which have the same owner and garrison.
/// </summary>
public static class Burrows
{
    /// <summary>Returns the doors that aren't connected to another one, in the order of the numbers of their burrows.</summary>
    public static int[] FindLone(MapData map) => [.. Enumerable.Range(0, map.pointsOnMap.Count)
        .Where(door => map.points.list[door].startType == PointType.Cave && FindOthers(map, door).Length == 0)
        .OrderBy(door => map.points.list[door].caveGroup)];

    /// <summary>Returns the other doors of the same burrow; empty if the building isn't a connected door.</summary>
    public static int[] FindOthers(MapData map, int door)
    {
        var (points, group) = (map.points.list, map.points.list[door].caveGroup);
        if (points[door].startType != PointType.Cave || group < 0) return [];
        return [.. Enumerable.Range(0, points.Count)
            .Where(other => other != door && points[other].startType == PointType.Cave && points[other].caveGroup == group)];
    }

    /// <summary>
    /// Connects a new door to an older unconnected door, and repeats this on the other sides. If all older doors are connected, the new door starts a
    /// new burrow.
    /// </summary>
    public static void Join(MapData map, int door, Symmetry symmetry)
    {
        var added = FindImages(map, door, symmetry);
        var lone = FindLone(map).Except(added).FirstOrDefault(-1);
        Join(map, door, lone < 0 ? door : lone, symmetry);
    }

    /// <param name="known">The door to which <paramref name="door"/> is connected; <paramref name="door"/> itself to start a new burrow.</param>
    public static void Join(MapData map, int door, int known, Symmetry symmetry)
    {
        var others = FindImages(map, known, symmetry);
        foreach (var (one, other) in FindImages(map, door, symmetry).Zip(others)) Link(map.points.list, one, other);
        foreach (var other in Enumerable.Reverse(others)) Follow(map, other);
    }

    /// <summary>Copies the owner and the garrison of a door to the other doors of its burrow.</summary>
    public static void Follow(MapData map, int door)
    {
        var points = map.points.list;
        foreach (var other in FindOthers(map, door))
        {
            points[other].startOwner = points[door].startOwner;
            points[other].values = Buildings.Copy(points[door], default).values;
        }
    }

    /// <summary>Returns the door, and its copy on each other side. For a side without a copy, the door itself is included again.</summary>
    private static int[] FindImages(MapData map, int door, Symmetry symmetry)
        => [door, .. symmetry.images.Select(operation => Symmetry.FindCopy(map, door, operation) is >= 0 and var twin ? twin : door)];

    private static void Link(List<MapPointsModule.PointInfo> points, int one, int other)
    {
        if (points[other].caveGroup < 0) points[other].caveGroup = 1 + points.Max(point => point.caveGroup);
        var (group, before) = (points[other].caveGroup, points[one].caveGroup);
        points[one].caveGroup = group;
        if (before >= 0) points.FindAll(point => point.caveGroup == before).ForEach(point => point.caveGroup = group);
    }
}
