/*
 * Finds classes by simple name, without their namespace, in an index that reflection builds only
 * once.
 */
using System.Reflection;

namespace VL2.Database;

/// <summary>All classes that a data file can name.</summary>
internal static class RecordClasses
{
    private static readonly ILookup<string, Type> byName = new[] { typeof(DataAsset).Assembly, Assembly.GetExecutingAssembly() }
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsClass && !type.IsAbstract && !type.IsGenericType && type.Namespace?.StartsWith("VL2") == true)
        .ToLookup(type => type.Name);

    /// <summary>
    /// An unknown name gives an empty sequence; one shared by several namespaces gives all their
    /// classes.
    /// </summary>
    public static IEnumerable<Type> Find(string name) => byName[name];
}
