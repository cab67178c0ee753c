/*
 * Turns an object into captioned lines by reflection: Describe finds the marked properties of its
 * runtime type and reads their values as the sequence is enumerated.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace VL2.Gameplay.HUD.Tags;

/// <summary>Reads what <see cref="TagBindAttribute"/> marks.</summary>
public static class TagDataReflection
{
    /// <summary>
    /// Keeps property handles, not values, so the attribute search isn't repeated while the lines
    /// stay current.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, (string caption, PropertyInfo member)[]> membersCache = new();

    /// <summary>A line for each value of the object.</summary>
    public static IEnumerable<string> Describe(object source)
        => GetMembers(source.GetType())
            .Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.caption}: {entry.member.GetValue(source):0.##}"));

    /// <summary>
    /// GetProperties returns only public properties, so a marked private one is left out.
    /// </summary>
    private static (string caption, PropertyInfo member)[] GetMembers(Type type) => membersCache.GetOrAdd(type, type =>
    [
        .. from member in type.GetProperties()
           let tag = member.GetCustomAttribute<TagBindAttribute>()
           where tag != null
           select (tag.caption, member),
    ]);
}
