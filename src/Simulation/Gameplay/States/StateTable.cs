using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VL2.Gameplay.States;

/// <summary>Rows of plain values. A row never moves in memory: a reference to it stays valid while the table grows.</summary>
/// <param name="mostRows">The most rows that the table will ever have: it takes no memory for others.</param>
public abstract class StateTable<T>(int mostRows = int.MaxValue) : IStateTable where T : unmanaged
{
    private const int ChunkBits = 6;
    private const int ChunkSize = 1 << ChunkBits;

    private T[][] chunks = [];
    private int chunksCount;

    protected int rowsCount { get; private set; }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected ref T Row(int index) => ref chunks[index >> ChunkBits][index & (ChunkSize - 1)];

    /// <summary>New rows hold what was there before: whoever takes one sets all of it.</summary>
    protected void SetRowsCount(int count)
    {
        var needed = (count + ChunkSize - 1) >> ChunkBits;
        if (needed > chunks.Length) Array.Resize(ref chunks, int.Max(needed, chunks.Length * 2));
        var length = int.Min(ChunkSize, mostRows);
        for (; chunksCount < needed; chunksCount++) chunks[chunksCount] = new T[length]; // one after the other: many at once could be felt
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

/// <summary>A single record, such as that of a module.</summary>
public sealed class StateRecord<T> : StateTable<T> where T : unmanaged
{
    public StateRecord() : base(mostRows: 1) => SetRowsCount(1);

    public ref T value => ref Row(0);
}

/// <summary>One record for each object that lives as long as the match, found by its index.</summary>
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
/// One part of what a match remembers from tick to tick. Its records hold plain values and ids, never references, so whole
/// tables can be copied, hashed and compared without knowing what is in them: no new field can be forgotten.
/// </summary>
public interface IStateTable
{
    /// <param name="source">A table of the same kind.</param>
    void CopyFrom(IStateTable source);

    ulong AddTo(ulong hash);

    /// <summary>Names the first value that differs from another table of the same kind, with both values.</summary>
    string? FindDifference(IStateTable other);
}
