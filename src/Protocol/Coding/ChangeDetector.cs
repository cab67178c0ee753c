using System.Collections;
using System.Globalization;
using System.Reflection;

namespace VL2.ServerApi;

/// <summary>Finds out whether a response contains anything new, since a server often repeats itself.</summary>
public static class ChangeDetector
{
    /// <param name="known">The previous value.</param>
    public static bool HasChanged(object? known, object? told)
    {
        if (ReferenceEquals(known, told)) return false;
        if (known == null || told == null || known.GetType() != told.GetType()) return true;
        if (known is IList before && told is IList now)
            return before.Count != now.Count || Enumerable.Range(0, now.Count).Any(i => HasChanged(before[i], now[i]));
        if (known is IDictionary first && told is IDictionary second)
            return first.Count != second.Count || first.Keys.Cast<object>().Any(key => !second.Contains(key) || HasChanged(first[key], second[key]));
        var members = known is IConvertible ? [] : RecordSchema.Of(known.GetType()).members;
        if (members.Length == 0) return !known.Equals(told);
        return Array.Exists(members, member => HasChanged(member.field, member.field.GetValue(known), member.field.GetValue(told)));
    }

    private static bool HasChanged(FieldInfo field, object? known, object? told)
        => HasChanged(known, told)
            && !(field.IsDefined(typeof(CountsDownAttribute)) && ToSeconds(told) is > 0 and var left && left < ToSeconds(known));

    private static double ToSeconds(object? value) => Convert.ToDouble(value, CultureInfo.InvariantCulture);
}

/// <summary>Marks a field that counts down the remaining seconds. A smaller value doesn't count as news, unless it is 0.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CountsDownAttribute : Attribute;
