using System.Collections;
using System.Globalization;
using System.Reflection;

namespace VL2.ServerApi;

/// <summary>Finds out whether a response contains anything new, since a server often repeats itself.</summary>
public static class DeepComparison
{
    /// <param name="previous">The previous value.</param>
    public static bool HasChanged(object? previous, object? current)
    {
        if (ReferenceEquals(previous, current)) return false;
        if (previous == null || current == null || previous.GetType() != current.GetType()) return true;
        if (previous is IList before && current is IList now)
            return before.Count != now.Count || Enumerable.Range(0, now.Count).Any(i => HasChanged(before[i], now[i]));
        if (previous is IDictionary first && current is IDictionary second)
            return first.Count != second.Count || first.Keys.Cast<object>().Any(key => !second.Contains(key) || HasChanged(first[key], second[key]));
        var members = previous is IConvertible ? [] : RecordSchema.Of(previous.GetType()).members;
        if (members.Length == 0) return !previous.Equals(current);
        return Array.Exists(members, member => HasChanged(member.field, member.field.GetValue(previous), member.field.GetValue(current)));
    }

    private static bool HasChanged(FieldInfo field, object? previous, object? current)
        => HasChanged(previous, current)
            && !(field.IsDefined(typeof(CountsDownAttribute)) && ToSeconds(current) is > 0 and var left && left < ToSeconds(previous));

    private static double ToSeconds(object? value) => Convert.ToDouble(value, CultureInfo.InvariantCulture);
}

/// <summary>Marks a field that counts down the remaining seconds. A smaller value doesn't count as news, unless it is 0.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CountsDownAttribute : Attribute;
