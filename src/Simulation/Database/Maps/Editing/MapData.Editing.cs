using System.Collections;
using System.Reflection;
using VL2.Database.AI.Actions;
using VL2.Database.Map;

namespace VL2.Database;

/// <summary>Changes lists of a map. Whatever names something there by its number names the same one afterwards.</summary>
public sealed partial class MapData
{
    /// <summary>Adds a building behind all others on the map. Places outside stay last.</summary>
    /// <returns>The number of the new building.</returns>
    public int AddPoint(MapPointsModule.PointInfo point)
    {
        var place = int.Min(points.list.Count, environment.outmapUnits.countOnMap);
        PointNumbers.Change(this, number => number >= place ? number + 1 : number);
        points.list.Insert(place, point);
        return place;
    }

    public void RemovePointAt(int index)
    {
        routes.Remove(index);
        PointNumbers.Change(this, number => number == index ? PointNumbers.None : number > index ? number - 1 : number);
        points.list.RemoveAt(index);
    }

    public void RemoveWallAt(int index)
    {
        foreach (var opening in bot.triggerInfo?.FindActions<ActionOpenWalls>() ?? [])
            opening.walls = [.. from wall in opening.walls where wall != index select wall > index ? wall - 1 : wall];
        destructibleObjects.list.RemoveAt(index);
    }

    /// <summary>Removes a way of skills. Those that go from one way to the next leave it out.</summary>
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

/// <summary>Finds every number by which a map names one of its points: see <see cref="PointIndexAttribute"/>.</summary>
internal static class PointNumbers
{
    public const int None = -1;

    /// <param name="change">Gives each number its new one. Lists leave out what becomes <see cref="None"/>.</param>
    public static void Change(MapData map, Func<int, int> change) => ChangeIn(map, change);

    /// <returns>The same object, or for a value its changed copy.</returns>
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

    /// <summary>Records with files of their own belong to other maps as well.</summary>
    private static bool HasParts(object value) => value switch
    {
        DataAsset record => record.name.Length == 0 || record.name.Contains('.'),
        IList list => list.Count > 0 && list[0] is { } first && HasParts(first),
        _ => value.GetType() is { IsEnum: false, IsPrimitive: false, Namespace: { } home } && home.StartsWith("VL2", StringComparison.Ordinal),
    };
}
