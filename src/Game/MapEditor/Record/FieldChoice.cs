using System.Reflection;
using KX.Content.Data;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.MapEditor.Record;

/// <summary>A possible value of a field that has a limited choice of values.</summary>
/// <param name="make">Returns the value: a new object, or a shared one.</param>
public sealed record FieldChoice(string label, Func<object?> make)
{
    private const string Nothing = "-";

    /// <summary>Returns the values that the record editor can offer for a field; none for a free text, for example.</summary>
    public static FieldChoice[] FindAll(RecordNode node)
    {
        if (node.member?.GetCustomAttribute<IntPopupAttribute>() is { } numbers)
            return [.. numbers.arrayString.Zip(numbers.array, (label, number) => new FieldChoice(label, () => number))];
        if (node.member?.GetCustomAttribute<StringPopupAttribute>() is { } texts)
            return [.. texts.array.Select(text => new FieldChoice(text, () => text))];
        return FindAll(node.type, node.isNullable);
    }

    /// <summary>Returns the default value for a new item of a list.</summary>
    public static object MakeItem(Type type) => FindAll(type, isNullable: false).FirstOrDefault()?.make()
        ?? (type == typeof(string) ? "" : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0) : Activator.CreateInstance(type)!);

    /// <summary>Returns the label of the field's current value.</summary>
    public static string GetLabel(RecordNode node) => node.value switch
    {
        int number when node.member?.GetCustomAttribute<IntPopupAttribute>() is { } numbers && Array.IndexOf(numbers.array, number) is >= 0 and var i
            => numbers.arrayString[i],
        { } value when node.isGroup => value.GetType().Name,
        _ => Write(node.value, node.type),
    };

    public static string Write(object? value, Type type) => value == null ? Nothing : RecordWriter.WriteValue(value, type);

    private static FieldChoice[] FindAll(Type type, bool isNullable)
    {
        if (type.IsEnum) return type.IsDefined(typeof(FlagsAttribute)) ? []
            : [.. Enum.GetValues(type).Cast<object>().Select(value => new FieldChoice($"{value}", () => value))];
        if (type.Namespace?.StartsWith("VL2", StringComparison.Ordinal) != true || type.IsValueType || type.IsArray) return [];
        FieldChoice[] nothing = isNullable ? [new(Nothing, () => null)] : [];
        var records = type.IsAssignableTo(typeof(DataAsset)) ? DatabaseManager.GetFiltered<DatabaseItemBase>(type.IsInstanceOfType) : [];
        return
        [
            .. nothing, .. records.OrderBy(record => record.name).Select(record => new FieldChoice(record.name, () => record)),
            .. DatabaseManager.classes.FindKindsOf(type).Select(kind => new FieldChoice(kind.Name, () => Activator.CreateInstance(kind))),
        ];
    }
}
