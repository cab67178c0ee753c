/*
 * Builds objects from parsed JSON by recursion, with TryRead as the entry for each value, whether
 * a whole text or a single item. It chooses a conversion by JSON kind and target type, and a null
 * from that conversion means that the value doesn't fit. Lists and dictionaries pass such a
 * failure on, whereas a record leaves the member alone and goes on. RecordShape supplies the
 * members of a record, and the ids met so far are kept in the instance, so it must not be reused
 * for another text.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>Reads one text. A value that doesn't fit leaves its member as the constructor has made it.</summary>
internal sealed class RecordReader
{
    /// <summary>
    /// Records by their "$id", entered while they are still being filled.
    /// </summary>
    private readonly Dictionary<string, object> shared = [];

    /// <summary>
    /// True with a null value means that JSON null was read for a type that allows it; false means
    /// that nothing usable was found.
    /// </summary>
    public bool TryRead(JsonElement json, Type type, out object? value)
    {
        value = null;
        if (json.ValueKind == JsonValueKind.Null) return !type.IsValueType || Nullable.GetUnderlyingType(type) is not null;
        // From here on int? is treated as int, since both look the same once boxed.
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = json.ValueKind switch
        {
            JsonValueKind.True or JsonValueKind.False when type == typeof(bool) => json.GetBoolean(),
            JsonValueKind.Number => ReadNumber(json, type),
            JsonValueKind.String => ReadText(json.GetString()!, type),
            JsonValueKind.Array => ReadList(json, type),
            JsonValueKind.Object when type.IsAssignableTo(typeof(IDictionary)) => ReadDictionary(json, type),
            JsonValueKind.Object => ReadRecord(json, type),
            _ => null,
        };
        // Turns a plain number into the enum, even one without a name there. A value that ReadText
        // has already parsed passes through unchanged.
        if (type.IsEnum && value is not null) value = Enum.ToObject(type, value);
        return value is not null;
    }

    // Enumerations have the code of the number they are kept in.
    private static object? ReadNumber(JsonElement json, Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Int32 => json.TryGetInt32(out var number) ? number : null,
        TypeCode.Int64 => json.TryGetInt64(out var number) ? number : null,
        TypeCode.Single => json.TryGetSingle(out var number) && float.IsFinite(number) ? number : null,
        TypeCode.Double => json.TryGetDouble(out var number) && double.IsFinite(number) ? number : null,
        TypeCode.Byte => json.TryGetByte(out var number) ? number : null,
        TypeCode.SByte => json.TryGetSByte(out var number) ? number : null,
        TypeCode.Int16 => json.TryGetInt16(out var number) ? number : null,
        TypeCode.UInt16 => json.TryGetUInt16(out var number) ? number : null,
        TypeCode.UInt32 => json.TryGetUInt32(out var number) ? number : null,
        TypeCode.UInt64 => json.TryGetUInt64(out var number) ? number : null,
        _ => null,
    };

    /// <summary>
    /// Null stands for a text that doesn't fit. Only strings take any text; the other types demand
    /// an exact form, independent of the culture of the machine.
    /// </summary>
    private static object? ReadText(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(char)) return text.Length == 1 ? text[0] : null;
        // Testing the names keeps Enum.Parse from throwing on unknown ones and from accepting
        // digits. "A,B" gives both flags combined, but one unknown name refuses the whole text.
        if (type.IsEnum) return text.Split(',').All(name => Enum.IsDefined(type, name)) ? Enum.Parse(type, text) : null;
        if (type == typeof(TimeSpan)) return TimeSpan.TryParseExact(text, "c", CultureInfo.InvariantCulture, out var span) ? span : null;
        if (type == typeof(DateTimeOffset))
            return DateTimeOffset.TryParseExact(text, "o", CultureInfo.InvariantCulture, DateTimeStyles.None, out var moment) ? moment : null;
        // RoundtripKind preserves whether the time was UTC, local or unspecified. Types that no
        // line above has handled end here with null.
        return type == typeof(DateTime)
            && DateTime.TryParseExact(text, "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var date) ? date : null;
    }

    /// <summary>
    /// All or nothing: [1, "x"] for a list of int gives null, not a list with one item, so the
    /// positions of items never shift.
    /// </summary>
    private IList? ReadList(JsonElement json, Type type)
    {
        if (!type.IsAssignableTo(typeof(IList))) return null;
        // Arrays know their element type; other lists have to be generic, with the item type as
        // their first argument.
        var itemType = type.GetElementType() ?? type.GetGenericArguments()[0];
        var items = Array.CreateInstance(itemType, json.GetArrayLength());
        var index = 0;
        foreach (var element in json.EnumerateArray())
        {
            if (!TryRead(element, itemType, out var item)) return null;
            items.SetValue(item, index++);
        }
        // Other lists are made by their constructor that takes a collection, with the array as its
        // only argument.
        return type.IsArray ? items : (IList)Activator.CreateInstance(type, items)!;
    }

    /// <summary>
    /// As with lists, a single value that doesn't fit discards all entries. The names of the
    /// properties are used as keys directly, so the key type has to be string.
    /// </summary>
    private IDictionary? ReadDictionary(JsonElement json, Type type)
    {
        var entries = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var property in json.EnumerateObject())
        {
            if (!TryRead(property.Value, type.GetGenericArguments()[^1], out var value)) return null;
            entries[property.Name] = value;
        }
        return entries;
    }

    /// <summary>
    /// Resolves a reference first, since such an object stands for a record read earlier and its
    /// other keys don't matter. Otherwise it creates the record and fills in the members that the
    /// text contains.
    /// </summary>
    private object? ReadRecord(JsonElement json, Type type)
    {
        // The id has to occur earlier in the text. An unknown one, or a record of an unsuitable
        // type, counts as a value that doesn't fit.
        if (json.TryGetProperty("$ref", out var id))
            return shared.TryGetValue(id.ToString(), out var known) && type.IsInstanceOfType(known) ? known : null;
        // Has to happen before the shape is looked up, since the members and the constructor
        // depend on the type named here.
        if (json.TryGetProperty("$type", out var name)) type = RecordShape.Find(name.ToString(), type);
        var shape = RecordShape.Of(type);
        if (!shape.canBeMade) return null;

        var record = Activator.CreateInstance(type)!;
        // Entered before the members are read, so that a member can refer back to the record
        // around it. Such a reference yields the same instance, which is only partly filled at
        // that moment.
        if (json.TryGetProperty("$id", out id)) shared[id.ToString()] = record;
        // Goes through the members in the order of the shape, not of the text, so an id has to be
        // met in that order before a "$ref" to it.
        foreach (var (key, field, mostItems) in shape.members)
        {
            if (!json.TryGetProperty(key.EncodedUtf8Bytes, out var part)) continue;
            // Thrown, not returned as null, so that it stops the reading of the whole text instead
            // of just skipping this member.
            if (part.ValueKind == JsonValueKind.Array && part.GetArrayLength() > mostItems)
                throw new JsonException($"\"{key}\" has more than {mostItems} items");
            // If the value doesn't fit, or is a null that the declaration rules out, the field
            // keeps what the constructor has given it.
            if (TryRead(part, field.FieldType, out var value) && (value is not null || CanBeNull(field, record))) field.SetValue(record, value);
        }
        (record as IAfterRead)?.OnRead();
        return record;
    }

    /// <summary>
    /// Who declares that something is always there can rely on it. That is looked up only where it matters, since it takes a while.
    /// </summary>
    private static bool CanBeNull(FieldInfo field, object record)
        => field.GetValue(record) is null || new NullabilityInfoContext().Create(field).WriteState != NullabilityState.NotNull;
}
