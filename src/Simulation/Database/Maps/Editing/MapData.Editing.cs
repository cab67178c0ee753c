using System.Collections;
using System.Reflection;
using VL2.Database.AI.Actions;
using VL2.Database.Map;

namespace VL2.Database;

/// <summary>Changes the lists of a map. References by index are updated, so that they still refer to the same things.</summary>
public sealed partial class MapData
{
    /// <summary>Adds a building after all others on the map. Places outside of the map stay at the end of the list.</summary>
    /// <returns>The index of the new building.</returns>
    public int AddPoint(MapPointsModule.PointInfo point)
    {
        var place = int.Min(points.list.Count, environment.outmapUnits.countOnMap);
        PointIndexes.Change(this, number => number >= place ? number + 1 : number);
        points.list.Insert(place, point);
        return place;
    }

    public void RemovePointAt(int index)
    {
        routes.Remove(index);
        PointIndexes.Change(this, number => number == index ? PointIndexes.None : number > index ? number - 1 : number);
        points.list.RemoveAt(index);
    }

    public void RemoveWallAt(int index)
    {
        foreach (var opening in bot.triggerInfo?.FindActions<ActionOpenWalls>() ?? [])
            opening.walls = [.. from wall in opening.walls where wall != index select wall > index ? wall - 1 : wall];
        destructibleObjects.list.RemoveAt(index);
    }

    /// <summary>Removes the path of a skill. Skills that move from path to path then leave out this path.</summary>
    public void RemoveSkillWayAt(int index)
    {
        var skills = environment.autoSkills;
        foreach (var journey in skills.multiSplineSkills)
            journey.order = [.. from leg in journey.order
                                where leg.splineIndex != index
                                select leg.splineIndex > index ? leg with { splineIndex = leg.splineIndex - 1 } : leg];
        skills.skillSplines.RemoveAt(index);
    }
}

/// <summary>Changes all indexes by which a map refers to its points: see <see cref="PointIndexAttribute"/>.</summary>
internal static class PointIndexes
{
    public const int None = -1;

    /// <param name="change">Returns the new value of each index. Indexes that become <see cref="None"/> are removed from lists.</param>
    public static void Change(MapData map, Func<int, int> change) => ChangeIn(map, change);

    /// <returns>The same object, or the changed copy of a value type.</returns>
    private static object ChangeIn(object part, Func<int, int> change)
    {
        if (part is IList list)
        {
            for (var i = 0; i < list.Count; i++)
                if (list[i] is { } item && HasParts(item)) list[i] = ChangeIn(item, change);
            return part;
        }
        foreach (var field in part.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            if (field.IsInitOnly || field.GetValue(part) is not { } value) continue;
            if (field.IsDefined(typeof(PointIndexAttribute))) field.SetValue(part, ChangeNumbers(value, change));
            else if (HasParts(value)) field.SetValue(part, ChangeIn(value, change));
        }
        return part;
    }

    private static object ChangeNumbers(object value, Func<int, int> change)
        => value is int[] numbers ? numbers.Select(change).Where(number => number != None).ToArray() : Change((int)value, change);

    private static int Change(int number, Func<int, int> change) => number == None ? None : change(number);

    /// <summary>
    /// Whether a value can contain indexes of the map's points. Records with their own files can't, since several maps can use them.
    /// </summary>
    private static bool HasParts(object value) => value switch
    {
        DataAsset record => record.name.Length == 0 || record.name.Contains('.'),
        IList list => list.Count > 0 && list[0] is { } first && HasParts(first),
        _ => value.GetType() is { IsEnum: false, IsPrimitive: false, Namespace: { } home } && home.StartsWith("VL2", StringComparison.Ordinal),
    };
}
