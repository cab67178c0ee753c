/*
 * Converts a parsed JSON element into an object of the requested type by recursion. TryRead picks
 * a conversion from the JSON kind and the target type, and ReadList, ReadDictionary and ReadRecord
 * call it again for their parts. A value that can't be converted comes back as null, which TryRead
 * reports as false; lists and dictionaries then usually fail as a whole, while a record only skips
 * that member. Too many items or records throw a JsonException instead, which ends the whole
 * reading. Known ids and the record count live in the instance, so each text needs a new one.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>Reads one JSON text. If a value doesn't fit, its member keeps the value from the constructor.</summary>
/// <param name="isUntrusted">
/// Whether the text is untrusted. If so, its size is limited, and null items are removed from lists whose declaration doesn't allow them.
/// </param>
internal sealed class JsonRecordReader(bool isUntrusted)
{
    // Several times as much as the largest valid response needs.
    private const int LongestText = 5000, LongestList = 2000, MaxRecords = 200_000;

    /// <summary>
    /// Finished records by their "$id", each with the number of records it took to read it, itself
    /// included, so that a "$ref" can be charged the same amount.
    /// </summary>
    private readonly Dictionary<string, (object record, int count)> shared = [];

    /// <summary>The number of records read so far. A reference to a shared record counts as if that record were read again.</summary>
    private int recordsRead;

    /// <param name="member">The record's member to which the value belongs; null if it belongs to none.</param>
    public bool TryRead(JsonElement json, Type type, RecordMember? member, out object? value)
    {
        // Null alone doesn't mean failure: JSON null for a string or an int? gives true with a
        // null value, but false for an int. Callers have to look at both results.
        value = null;
        if (json.ValueKind == JsonValueKind.Null) return !type.IsValueType || Nullable.GetUnderlyingType(type) is not null;
        // A boxed int? is just a boxed int, so the conversions below only need to know the inner
        // type.
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = json.ValueKind switch
        {
            JsonValueKind.True or JsonValueKind.False when type == typeof(bool) => json.GetBoolean(),
            JsonValueKind.Number => ReadNumber(json, type),
            JsonValueKind.String when type == typeof(string) => Cut(json.GetString()!, member),
            JsonValueKind.String => ReadText(json.GetString()!, type),
            JsonValueKind.Array => ReadList(json, type, member),
            JsonValueKind.Object when type.IsAssignableTo(typeof(IDictionary)) => ReadDictionary(json, type, member),
            JsonValueKind.Object => ReadRecord(json, type),
            _ => null,
        };
        // ReadNumber returns the plain underlying number and ReadText a finished enum value.
        // ReadEnum takes both, and may still turn them down with null.
        if (type.IsEnum && value is not null) value = ReadEnum(value, type);
        return value is not null;
    }

    /// <summary>Cuts a text that is too long, but never in the middle of a surrogate pair.</summary>
    private string Cut(string text, RecordMember? member)
    {
        // With the limit of 5000, the last char kept is at index 4999. If that is the first half
        // of a surrogate pair, its partner at 5000 would be lost, so only 4999 chars are kept.
        if (!isUntrusted || text.Length <= LongestText || member is { isNotTruncated: true }) return text;
        return text[..(char.IsHighSurrogate(text[LongestText - 1]) ? LongestText - 1 : LongestText)];
    }

    /// <summary>
    /// Flags are exempt from the check for a defined value, since a combination such as 1 | 2 = 3
    /// is valid without having a name of its own.
    /// </summary>
    private object? ReadEnum(object number, Type type)
    {
        var value = Enum.ToObject(type, number);
        return isUntrusted && !type.IsDefined(typeof(FlagsAttribute), inherit: false) && !Enum.IsDefined(type, value) ? null : value;
    }

    // Enums have the type code of their underlying number.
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
    /// Returns null for a text that doesn't have exactly the expected form, so the member keeps its
    /// default. Dates and times have to be in the formats "o" and "c", which JsonRecordWriter
    /// produces.
    /// </summary>
    private static object? ReadText(string text, Type type)
    {
        if (type == typeof(char)) return text.Length == 1 ? text[0] : null;
        // Each name is checked first because Enum.Parse would throw on an unknown one and would
        // accept digits such as "7". The comparison is exact: "A,B" passes if both names exist,
        // "A, B" doesn't because of the space.
        if (type.IsEnum) return text.Split(',').All(name => Enum.IsDefined(type, name)) ? Enum.Parse(type, text) : null;
        if (type == typeof(TimeSpan)) return TimeSpan.TryParseExact(text, "c", CultureInfo.InvariantCulture, out var span) ? span : null;
        if (type == typeof(DateTimeOffset))
            return DateTimeOffset.TryParseExact(text, "o", CultureInfo.InvariantCulture, DateTimeStyles.None, out var moment) ? moment : null;
        return type == typeof(DateTime)
            && DateTime.TryParseExact(text, "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var date) ? date : null;
    }

    /// <summary>
    /// One item that doesn't fit makes the whole list null, except where the untrusted mode drops
    /// it. Nested lists get the same member, and so follow the same rules.
    /// </summary>
    private IList? ReadList(JsonElement json, Type type, RecordMember? member)
    {
        if (!type.IsAssignableTo(typeof(IList))) return null;
        var itemType = type.GetElementType() ?? type.GetGenericArguments()[0];
        var length = json.GetArrayLength();
        // An untrusted list of 2500 items gets an array of 2000, unless its member is marked as
        // not truncated.
        var items = Array.CreateInstance(itemType, isUntrusted && member is not { isNotTruncated: true } ? int.Min(length, LongestList) : length);
        var count = 0;
        foreach (var element in json.EnumerateArray())
        {
            if (count == items.Length) break;
            var fits = TryRead(element, itemType, member, out var item);
            // Has to come before the check of fits: an item that couldn't be converted is null as
            // well, and is dropped here instead of spoiling the list. Dropped items take no slot,
            // so later ones move up.
            if (isUntrusted && item is null && !itemType.IsValueType && member is { areItemsNonNullable: true }) continue;
            if (!fits) return null;
            items.SetValue(item, count++);
        }
        // Dropped items leave unused slots at the end, which would otherwise show up as nulls in
        // the result.
        if (count < items.Length)
        {
            var all = items;
            Array.Copy(all, items = Array.CreateInstance(itemType, count), count);
        }
        // The variable is typed as Array, so it is passed as the single argument of a constructor
        // that takes a collection, not spread over several parameters.
        return type.IsArray ? items : (IList)Activator.CreateInstance(type, items)!;
    }

    /// <summary>
    /// Property names become the keys unconverted, so the dictionary has to have string keys.
    /// </summary>
    private IDictionary? ReadDictionary(JsonElement json, Type type, RecordMember? member)
    {
        var entries = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var property in json.EnumerateObject())
        {
            if (isUntrusted && entries.Count == LongestList) break;
            var fits = TryRead(property.Value, type.GetGenericArguments()[^1], member, out var value);
            // Unlike in ReadList, this also drops values of value types that don't fit, such as a
            // text where an int is expected.
            if (isUntrusted && value is null && member is { areItemsNonNullable: true }) continue;
            if (!fits) return null;
            entries[property.Name] = value;
        }
        return entries;
    }

    /// <summary>
    /// Handles a reference, then the actual type, then the members. Members are looked up by the
    /// keys of the schema, so unknown keys in the JSON are ignored and absent ones keep what the
    /// constructor has set.
    /// </summary>
    private object? ReadRecord(JsonElement json, Type type)
    {
        if (json.TryGetProperty("$ref", out var id))
        {
            // The id must belong to a record that has been read completely, and that record must
            // suit the place where it is used. The same instance is returned, not a copy.
            if (!shared.TryGetValue(id.ToString(), out var known) || !type.IsInstanceOfType(known.record)) return null;
            // Nested references multiply. If each record holds the one before it and a reference
            // to it, the counts are 1, 3, 7 and so on, and 18 levels already stand for 262,143
            // records, which is over the limit.
            Count(known.count);
            return known.record;
        }
        if (json.TryGetProperty("$type", out var name)) type = RecordSchema.Find(name.ToString(), type);
        var shape = RecordSchema.Of(type);
        if (!shape.canBeMade) return null;

        // Taken before the record counts itself, so that the difference stored with its "$id"
        // includes it.
        var before = recordsRead;
        Count(1);
        var record = Activator.CreateInstance(type)!;
        foreach (var member in shape.members)
        {
            if (!json.TryGetProperty(member.key.EncodedUtf8Bytes, out var part)) continue;
            // Checked before any item is read, and for trusted texts too. The exception leaves all
            // levels of the recursion, so nothing of the text is used.
            if (part.ValueKind == JsonValueKind.Array && part.GetArrayLength() > member.maxItems)
                throw new JsonException($"\"{member.key}\" has more than {member.maxItems} items");
            if (TryRead(part, member.field.FieldType, member, out var value) && (value is not null || CanBeNull(member, record)))
                member.field.SetValue(record, value);
        }
        // Stored only after its members were read, so that a record can't contain itself. Code that goes through such a record would never end.
        if (json.TryGetProperty("$id", out id)) shared[id.ToString()] = (record, recordsRead - before);
        (record as IAfterRead)?.OnRead();
        return record;
    }

    /// <summary>
    /// Trusted texts are counted too, but without a limit. Record number 200,001 of an untrusted
    /// one throws.
    /// </summary>
    private void Count(int records)
    {
        recordsRead += records;
        if (isUntrusted && recordsRead > MaxRecords) throw new JsonException($"More than {MaxRecords} records");
    }

    /// <summary>
    /// Looks at the current value first, since writing null over null is harmless and the lookup of
    /// the declaration is slow. A field declared as never null that starts with an empty list keeps
    /// that list.
    /// </summary>
    private static bool CanBeNull(RecordMember member, object record) => member.field.GetValue(record) is null || !member.isNonNullable;
}
