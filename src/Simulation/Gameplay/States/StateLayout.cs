/*
 * Works out by reflection where each primitive value of an unmanaged record lies, and uses this to
 * hash and compare records as raw bytes. The non-generic class walks a type recursively; the
 * generic one does so once per record type, in its static fields, and merges adjacent values into
 * runs. Hashing covers only these runs, so padding can't make equal records differ, while
 * comparison goes through the values to name the first that differs.
 */
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VL2.Gameplay.States;

/// <summary>Determines the memory layout of records.</summary>
internal static class StateLayout
{
    public readonly record struct Value(string name, Type type, int offset, int size);

    public static ulong Mix(ulong hash, ulong word) => (BitOperations.RotateLeft(hash, 5) ^ word) * 0x9E3779B97F4A7C15;

    /// <summary>All primitive values within a type, in their order in memory.</summary>
    public static List<Value> Read(Type type)
    {
        List<Value> values = [];
        Collect(type, "", 0, values);
        return values;
    }

    /// <summary>
    /// Adds all primitive values of the type to the list, and returns the size and alignment of the type. As in the runtime, the offset of each value
    /// is a multiple of its size.
    /// </summary>
    private static (int size, int alignment) Collect(Type type, string name, int offset, List<Value> values)
    {
        if (type.IsEnum) return Collect(type.GetEnumUnderlyingType(), name, offset, values);
        if (type.IsPrimitive)
        {
            // Marshal.SizeOf gives the size of a bool in native interop, 4 bytes, but in a record
            // it takes 1.
            var size = type == typeof(bool) ? 1 : Marshal.SizeOf(type);
            values.Add(new(name, type, offset, size));
            return (size, size);
        }
        var (end, alignment) = (offset, 1);
        foreach (var (member, memberType) in MembersOf(type))
        {
            var unit = AlignmentOf(memberType);
            // A byte, an int and a short land at offsets 0, 4 and 8; their end, 10, is then
            // rounded up to a size of 12.
            end = RoundUp(end, unit);
            end += Collect(memberType, name + member, end, values).size;
            alignment = int.Max(alignment, unit);
        }
        return (RoundUp(end, alignment) - offset, alignment);
    }

    private static IEnumerable<(string name, Type type)> MembersOf(Type type)
    {
        // GetFields guarantees no order, so the metadata token restores that of declaration, on
        // which the offsets depend.
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .OrderBy(field => field.MetadataToken);
        // An inline array declares a single field that the runtime repeats, so each element gets
        // its index as a name.
        return type.GetCustomAttribute<InlineArrayAttribute>() is { } array
            ? Enumerable.Range(0, array.Length).Select(i => ($"[{i}]", fields.Single().FieldType))
            : fields.Select(field => ("." + field.Name, field.FieldType));
    }

    private static int AlignmentOf(Type type) => Collect(type, "", 0, []).alignment;

    private static int RoundUp(int value, int unit) => (value + unit - 1) / unit * unit;
}

/// <summary>Hashes and compares records of one type by their bytes.</summary>
internal static class StateLayout<T> where T : unmanaged
{
    /// <summary>
    /// Must stay above runs and hasGaps: static fields are initialized in textual order, and each
    /// builds on the one before.
    /// </summary>
    private static readonly List<StateLayout.Value> values = StateLayout.Read(typeof(T));

    /// <summary>The ranges of bytes without padding.</summary>
    private static readonly (int start, int end)[] runs = [.. FindRuns()];

    private static readonly bool hasGaps = runs is not [var run] || run != (0, Unsafe.SizeOf<T>());

    public static ulong AddTo(ulong hash, ReadOnlySpan<byte> records)
    {
        // Without padding, all records are hashed as one block, in words that may span two
        // records.
        if (!hasGaps) return AddBytes(hash, records);
        for (; records.Length > 0; records = records[Unsafe.SizeOf<T>()..])
            foreach (var (start, end) in runs) hash = AddBytes(hash, records[start..end]);
        return hash;
    }

    private static ulong AddBytes(ulong hash, ReadOnlySpan<byte> bytes)
    {
        for (; bytes.Length >= sizeof(ulong); bytes = bytes[sizeof(ulong)..])
            hash = StateLayout.Mix(hash, MemoryMarshal.Read<ulong>(bytes));
        foreach (var one in bytes) hash = StateLayout.Mix(hash, one);
        return hash;
    }

    /// <summary>
    /// Expects one record on each side. It compares bytes, as the hash does, so 0f and -0f differ.
    /// </summary>
    public static string? FindDifference(ReadOnlySpan<byte> mine, ReadOnlySpan<byte> other)
    {
        foreach (var value in values)
        {
            var a = mine.Slice(value.offset, value.size);
            var b = other.Slice(value.offset, value.size);
            if (!a.SequenceEqual(b)) return $"{value.name}: {Show(value.type, a)} instead of {Show(value.type, b)}";
        }
        return null;
    }

    private static string Show(Type type, ReadOnlySpan<byte> bytes)
    {
        if (type == typeof(float)) return $"{MemoryMarshal.Read<float>(bytes)}";
        if (type == typeof(bool)) return $"{bytes[0] != 0}";
        return bytes.Length switch
        {
            1 => $"{(sbyte)bytes[0]}",
            2 => $"{MemoryMarshal.Read<short>(bytes)}",
            4 => $"{MemoryMarshal.Read<int>(bytes)}",
            _ => $"{MemoryMarshal.Read<long>(bytes)}",
        };
    }

    private static IEnumerable<(int start, int end)> FindRuns()
    {
        var (start, end) = (0, 0);
        foreach (var value in values)
        {
            // A byte, an int and a short at offsets 0, 4 and 8 give the runs 0 to 1 and 4 to 10.
            if (value.offset != end)
            {
                yield return (start, end);
                start = value.offset;
            }
            end = value.offset + value.size;
        }
        yield return (start, end);
        // No alignment exceeds 8, so padding at the end stays below 8 bytes; more means that the
        // computed offsets don't match the runtime's.
        if (end > Unsafe.SizeOf<T>() || Unsafe.SizeOf<T>() - end >= sizeof(ulong))
            throw new NotSupportedException($"The memory layout of {typeof(T)} isn't the expected one");
    }
}
