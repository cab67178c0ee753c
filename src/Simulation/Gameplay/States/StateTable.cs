using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VL2.Gameplay.States;

/// <summary>A table of unmanaged values. Rows never move in memory, so references to them stay valid when the table grows.</summary>
/// <param name="maxRows">The maximum number of rows, which limits the memory allocated.</param>
public abstract class StateTable<T>(int maxRows = int.MaxValue) : IStateTable where T : unmanaged
{
    private const int ChunkBits = 6;
    private const int ChunkSize = 1 << ChunkBits;

    private T[][] chunks = [];
    private int chunksCount;

    protected int rowsCount { get; private set; }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected ref T Row(int index) => ref chunks[index >> ChunkBits][index & (ChunkSize - 1)];

    /// <summary>New rows can contain old data, so the caller must initialise them completely.</summary>
    protected void SetRowsCount(int count)
    {
        var needed = (count + ChunkSize - 1) >> ChunkBits;
        if (needed > chunks.Length) Array.Resize(ref chunks, int.Max(needed, chunks.Length * 2));
        var length = int.Min(ChunkSize, maxRows);
        for (; chunksCount < needed; chunksCount++) chunks[chunksCount] = new T[length]; // no spare ones: creating many at once could cause a delay
        rowsCount = count;
    }

    public void CopyFrom(IStateTable source)
    {
        var other = (StateTable<T>)source;
        SetRowsCount(other.rowsCount);
        for (int i = 0, left = rowsCount; left > 0; i++, left -= ChunkSize)
            other.chunks[i].AsSpan(0, int.Min(left, ChunkSize)).CopyTo(chunks[i]);
    }

    public ulong AddTo(ulong hash)
    {
        hash = StateLayout.Mix(hash, (ulong)rowsCount);
        for (int i = 0, left = rowsCount; left > 0; i++, left -= ChunkSize)
            hash = StateLayout<T>.AddTo(hash, MemoryMarshal.AsBytes(chunks[i].AsSpan(0, int.Min(left, ChunkSize))));
        return hash;
    }

    public string? FindDifference(IStateTable other)
    {
        var others = (StateTable<T>)other;
        for (var i = 0; i < int.Min(rowsCount, others.rowsCount); i++)
            if (StateLayout<T>.FindDifference(BytesOf(ref Row(i)), BytesOf(ref others.Row(i))) is { } difference)
                return $"[{i}]{difference}";
        return rowsCount == others.rowsCount ? null : $" has {rowsCount} rows instead of {others.rowsCount}";
    }

    private static ReadOnlySpan<byte> BytesOf(ref T row) => MemoryMarshal.AsBytes(MemoryMarshal.CreateReadOnlySpan(ref row, 1));
}

/// <summary>A table with a single record, such as the state of a module.</summary>
public sealed class StateRecord<T> : StateTable<T> where T : unmanaged
{
    public StateRecord() : base(maxRows: 1) => SetRowsCount(1);

    public ref T value => ref Row(0);
}

/// <summary>A table with a fixed number of records, such as one for each player.</summary>
public sealed class StateArray<T> : StateTable<T> where T : unmanaged
{
    public int count => rowsCount;

    public ref T this[int index] => ref Row(index);

    public void Allocate(int count)
    {
        SetRowsCount(count);
        for (var i = 0; i < count; i++) Row(i) = default;
    }
}

/// <summary>
/// A table of records that is part of a match's state. The records contain only unmanaged values and ids, never references. So whole tables can be
/// copied, hashed and compared without code for each field, and no new field can be forgotten.
/// </summary>
public interface IStateTable
{
    /// <param name="source">A table of the same kind.</param>
    void CopyFrom(IStateTable source);

    ulong AddTo(ulong hash);

    /// <summary>Describes the first difference from another table of the same type; null if there is none.</summary>
    string? FindDifference(IStateTable other);
}
