using VL2.Database.Map;

namespace VL2.Database.Rules;

/// <summary>Finds references to points that the map doesn't have, such as in a step of its lesson. -1 means no point.</summary>
internal static class MissingPoints
{
    public static IEnumerable<string> Find(object part, MapData map)
        => from field in part.GetType().GetFields()
           where field.IsDefined(typeof(PointIndexAttribute), false)
           from point in field.GetValue(part) is int one ? [one] : (int[])field.GetValue(part)!
           where point < -1 || point >= map.points.list.Count
           select $"There is no point {point}, which \"{field.Name}\" names: they are numbered from 0 to {map.points.list.Count - 1}";
}
