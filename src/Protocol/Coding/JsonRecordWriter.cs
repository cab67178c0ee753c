/*
 * Writes an object and all it contains as JSON into a byte buffer that belongs to the thread, and
 * returns it as a string. The private Write chooses the form by the runtime type, and the methods
 * for dictionaries, lists and records call it again for their parts. JSON.Serialize may need two
 * passes: the first collects repeated records in the shared set, and a second writer with that set
 * gives them ids. Because the buffers are per thread, a writer has to be used on the thread that
 * created it, and two writes on one thread must not overlap.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>Writes one JSON text. Records that occur in it more than once are added to the set of shared objects.</summary>
internal sealed class JsonRecordWriter(HashSet<object> shared)
{
    // Reused for all texts that a thread writes, to save time and memory.
    [ThreadStatic]
    private static ArrayBufferWriter<byte>? buffer;
    [ThreadStatic]
    private static Dictionary<object, int>? known;

    /// <summary>
    /// Numbers the records in the order in which they are first met; the number serves as the id.
    /// Compares by reference, so two equal but separate records aren't taken for one.
    /// </summary>
    private readonly Dictionary<object, int> written = known ??= new(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// The type is the one the reader will ask for. If the value is a record of another type,
    /// "$type" is added.
    /// </summary>
    public string Write(object? value, Type type)
    {
        var text = buffer ??= new ArrayBufferWriter<byte>(1 << 15);
        text.ResetWrittenCount();
        try
        {
            // The writer has to be disposed before the span is read, since only then has it passed
            // all its bytes to the buffer.
            using (var json = new Utf8JsonWriter(text)) Write(json, value, type);
            // The JSON writer escapes everything beyond ASCII, but a SerializedRecord goes in raw.
            // Its text has to be ASCII already, or those characters would turn into question
            // marks.
            return Encoding.ASCII.GetString(text.WrittenSpan);
        }
        finally
        {
            // The dictionary outlives this writer. Left filled, even after an exception, it would
            // make the next text refer to records that it doesn't contain.
            written.Clear();
        }
    }

    private void Write(Utf8JsonWriter json, object? value, Type declared)
    {
        // The order matters: strings and dictionaries are enumerable too, so they have to be
        // caught before the case for lists.
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case bool flag: json.WriteBooleanValue(flag); break;
            case string or char: json.WriteStringValue(value.ToString()); break;
            case Enum: WriteEnum(json, value.ToString()!); break;
            case double or float: WriteFraction(json, Convert.ToDouble(value, CultureInfo.InvariantCulture)); break;
            // Kept apart from the other integers, since Convert.ToInt64 throws for values above
            // long.MaxValue.
            case ulong large: json.WriteNumberValue(large); break;
            case long or int or uint or short or ushort or byte or sbyte:
                json.WriteNumberValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));
                break;
            case DateTime or DateTimeOffset: json.WriteStringValue(((IFormattable)value).ToString("o", CultureInfo.InvariantCulture)); break;
            case TimeSpan span: json.WriteStringValue(span.ToString("c")); break;
            case TypedRecord(var record, var type): Write(json, record, type); break;
            case SerializedRecord record: json.WriteRawValue(record.text, skipInputValidation: true); break;
            case IDictionary entries: WriteDictionary(json, entries); break;
            case IEnumerable items: WriteList(json, items); break;
            default: WriteRecord(json, value, declared); break;
        }
    }

    /// <summary>
    /// Combined flags come as "A, B" and are written as "A,B", because the reader splits at the
    /// comma and compares names exactly.
    /// </summary>
    private static void WriteEnum(Utf8JsonWriter json, string names)
    {
        // a number without a name in the enum
        if (names[0] == '-' || char.IsAsciiDigit(names[0])) json.WriteRawValue(names, skipInputValidation: true);
        else json.WriteStringValue(names.Replace(", ", ","));
    }

    /// <summary>
    /// Keeps a fraction recognizable as one: 3 becomes 3.0, while 0.5 and 1E+20 stay as they are.
    /// </summary>
    private static void WriteFraction(Utf8JsonWriter json, double number)
    {
        var digits = number.ToString(CultureInfo.InvariantCulture);
        // JSON has no NaN or infinity.
        if (!double.IsFinite(number)) json.WriteNullValue();
        else json.WriteRawValue(digits.AsSpan().ContainsAny('.', 'E') ? digits : digits + ".0", skipInputValidation: true);
    }

    private void WriteDictionary(Utf8JsonWriter json, IDictionary entries)
    {
        // The last type argument is that of the values. It is passed on as their declared type, so
        // a value of a derived type gets its "$type".
        var type = entries.GetType().GetGenericArguments()[^1];
        json.WriteStartObject();
        foreach (DictionaryEntry entry in entries)
        {
            json.WritePropertyName(entry.Key.ToString()!);
            Write(json, entry.Value, type);
        }
        json.WriteEndObject();
    }

    /// <summary>
    /// Lists aren't numbered as records are. One that occurs twice is written twice, though the
    /// records in it become references the second time.
    /// </summary>
    private void WriteList(Utf8JsonWriter json, IEnumerable items)
    {
        var type = items.GetType().GetElementType() ?? items.GetType().GetGenericArguments()[0];
        json.WriteStartArray();
        foreach (var item in items) Write(json, item, type);
        json.WriteEndArray();
    }

    private void WriteRecord(Utf8JsonWriter json, object value, Type declared)
    {
        var type = value.GetType();
        json.WriteStartObject();
        // The first record gets 0, the next 1. It is added before its members are written, so a
        // record that contains itself ends in a "$ref" instead of an endless recursion. Structs
        // are left out, since each boxing makes a new object.
        if (!type.IsValueType && !written.TryAdd(value, written.Count))
        {
            // In the first pass the earlier occurrence has already been written without an id,
            // which is why a filled set calls for a second pass. That meets the records in the
            // same order, so the numbers agree.
            shared.Add(value);
            json.WriteString("$ref", written[value].ToString(CultureInfo.InvariantCulture));
        }
        else
        {
            if (shared.Contains(value)) json.WriteString("$id", written[value].ToString(CultureInfo.InvariantCulture));
            var shape = RecordSchema.Of(type);
            foreach (var member in shape.members)
            {
                var part = member.field.GetValue(value);
                // The reader then keeps the value from the constructor, which is only the same if
                // that is null as well.
                if (part == null && shape.leavesOutNulls) continue;
                json.WritePropertyName(member.key);
                Write(json, part, member.field.FieldType);
            }
            // A boxed value of a nullable struct has the inner type, which differs from the
            // declared one without saying anything new.
            if (type != declared && Nullable.GetUnderlyingType(declared) is null) json.WriteString("$type", type.FullName);
        }
        json.WriteEndObject();
    }
}
