using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;

namespace VL2.ServerApi;

/// <summary>
/// Defines the keys of a record: the names of its public fields, and of its auto-properties that have a getter and a setter, at least one of them
/// public. Members with <see cref="JsonIgnoreAttribute"/> are left out.
/// </summary>
internal sealed class RecordSchema
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, RecordSchema> shapes = new();

    // The only types that a received text can select by "$type".
    private static readonly Lazy<Dictionary<string, Type>> records = new(() => typeof(ModelTO).Assembly.GetExportedTypes()
        .Where(type => !type.ContainsGenericParameters).ToDictionary(type => type.FullName!));

    public readonly RecordMember[] members;

    /// <summary>Whether the reader can create an instance of the type and then set its members.</summary>
    public readonly bool canBeMade;

    /// <summary>Whether members that are null are left out when a record of this type is written.</summary>
    public readonly bool leavesOutNulls;

    private RecordSchema(Type type)
    {
        members = [.. FindMembers(type)];
        leavesOutNulls = type.IsDefined(typeof(LeavesOutNullsAttribute));
        canBeMade = !type.IsAbstract && !type.IsEnum && !type.IsArray && type.Assembly != typeof(object).Assembly
            && (type.IsValueType || type.GetConstructor(Type.EmptyTypes) is not null);
    }

    public static RecordSchema Of(Type type) => shapes.GetOrAdd(type, type => new(type));

    /// <summary>Returns the type with this name if it can replace the expected type; otherwise the expected type.</summary>
    public static Type Find(string? name, Type expected)
        => name is not null && name != expected.FullName && records.Value.TryGetValue(name, out var type) && type.IsAssignableTo(expected)
            ? type
            : expected;

    private static IEnumerable<RecordMember> FindMembers(Type type)
    {
        if (type.BaseType is { } parent)
            foreach (var member in FindMembers(parent)) yield return member;
        foreach (var field in type.GetFields(Declared))
            if (!field.FieldType.IsAssignableTo(typeof(Delegate)) && FindKey(type, field) is { } key) yield return new(key, field);
    }

    private static string? FindKey(Type type, FieldInfo field)
    {
        if (field.IsPublic) return field.IsDefined(typeof(JsonIgnoreAttribute)) ? null : field.Name;
        if (!field.IsDefined(typeof(CompilerGeneratedAttribute)) || field.Name[0] != '<') return null;
        var property = type.GetProperty(field.Name[1..field.Name.IndexOf('>')], Declared);
        return property is { GetMethod: { } get, SetMethod: { } set } && (get.IsPublic || set.IsPublic)
            && !property.IsDefined(typeof(JsonIgnoreAttribute)) ? property.Name : null;
    }
}

/// <summary>For records with many members, most of which are null. Null members aren't written.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class LeavesOutNullsAttribute : Attribute;
