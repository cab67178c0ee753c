using System.Reflection;

namespace VL2.Database;

/// <summary>The classes that data files can name: those of some rooms of the house.</summary>
public sealed class RecordClasses(params Assembly[] rooms)
{
    /// <summary>The classes that decide matches. Files of all other classes are passed over.</summary>
    public static readonly RecordClasses ofMatches = new(typeof(DataAsset).Assembly) { isPartial = true };

    private readonly ILookup<string, Type> byName = rooms.SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsClass && !type.IsAbstract && !type.IsGenericType && type.Namespace?.StartsWith("VL2") == true)
        .ToLookup(type => type.Name);

    /// <summary>Whether there are files whose classes stand in other rooms.</summary>
    public bool isPartial { get; private init; }

    public IEnumerable<Type> Find(string name) => byName[name];

    /// <summary>All classes that can stand where this one is expected.</summary>
    public IEnumerable<Type> FindKindsOf(Type type) => byName.SelectMany(alike => alike).Where(type.IsAssignableFrom).OrderBy(kind => kind.Name);
}
