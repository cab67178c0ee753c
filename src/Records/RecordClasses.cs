using System.Reflection;

namespace VL2.Database;

/// <summary>The classes that data files can name, from the given assemblies.</summary>
public sealed class RecordClasses(params Assembly[] rooms)
{
    /// <summary>The classes that affect matches. Files of all other classes are skipped.</summary>
    public static readonly RecordClasses ofMatches = new(typeof(DataAsset).Assembly) { isPartial = true };

    private readonly ILookup<string, Type> byName = rooms.SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsClass && !type.IsAbstract && !type.IsGenericType && type.Namespace?.StartsWith("VL2") == true)
        .ToLookup(type => type.Name);

    /// <summary>Whether some data files have classes from other assemblies. These files are skipped.</summary>
    public bool isPartial { get; private init; }

    public IEnumerable<Type> Find(string name) => byName[name];

    /// <summary>All classes that can be used where the given type is expected.</summary>
    public IEnumerable<Type> FindKindsOf(Type type) => byName.SelectMany(alike => alike).Where(type.IsAssignableFrom).OrderBy(kind => kind.Name);
}
