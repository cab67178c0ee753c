using System.Reflection;

namespace VL2.Database;

/// <summary>All classes that a data file can name.</summary>
internal static class RecordClasses
{
    private static readonly Dictionary<string, Type> byName = Find();

    public static Type? Find(string name) => byName.GetValueOrDefault(name);

    private static Dictionary<string, Type> Find()
        => new[] { typeof(DataAsset).Assembly, Assembly.GetExecutingAssembly() }
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsClass && !type.IsAbstract && !type.IsGenericType && type.Namespace?.StartsWith("VL2") == true)
            .GroupBy(type => type.Name)
            .ToDictionary(group => group.Key, group => group.FirstOrDefault(type => type.IsAssignableTo(typeof(DataAsset))) ?? group.First());
}
