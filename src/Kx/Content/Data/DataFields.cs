using System.Collections.Concurrent;
using System.Reflection;

namespace KX.Content.Data;

/// <summary>The fields of a class that data files can fill: its public fields that aren't read-only, including those of its base classes.</summary>
public sealed class DataFields
{
    private const int SameLetters = 3;

    private static readonly ConcurrentDictionary<Type, DataFields> cache = [];

    private readonly Dictionary<string, FieldInfo> fields;

    private DataFields(Type type)
    {
        all = [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(field => !field.IsInitOnly)
            .OrderBy(field => CountBases(field.DeclaringType!))];
        fields = all.ToDictionary(field => field.Name);
        shortForm = type.GetCustomAttribute<ShortFormAttribute>()?.fields.Select(name => fields[name]).ToArray() ?? [];
    }

    /// <summary>The fields in the order of their declaration. Fields of base classes come first.</summary>
    public FieldInfo[] all { get; }

    /// <summary>See <see cref="ShortFormAttribute"/>.</summary>
    public FieldInfo[] shortForm { get; }

    /// <summary>Returns suggestions for a misspelt name: the fields that begin with the same letters, or all fields if there are none.</summary>
    public IEnumerable<string> GetLike(string name)
    {
        var beginning = name[..int.Min(name.Length, SameLetters)];
        var alike = fields.Keys.Where(field => field.StartsWith(beginning, StringComparison.OrdinalIgnoreCase)).Order().ToArray();
        return alike.Length > 0 ? alike : fields.Keys.Order();
    }

    public FieldInfo? Find(string name) => fields.GetValueOrDefault(name);

    private static int CountBases(Type type) => type.BaseType is { } parent ? CountBases(parent) + 1 : 0;

    /// <summary>Thread-safe, since several threads may read files.</summary>
    public static DataFields Of(Type type) => cache.GetOrAdd(type, type => new DataFields(type));
}
