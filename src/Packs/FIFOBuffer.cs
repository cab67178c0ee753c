using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VL2.Packs;

/// <summary>
/// Writes values to bytes, and reads them in the same order. The values have no names, and numbers are little-endian. A stored length that exceeds
/// the remaining bytes is an error, so that a damaged file can't allocate much memory.
/// </summary>
public sealed class FIFOBuffer
{
    private readonly List<byte> collector = [];
    private byte[] buffer = [];
    private bool pushMode;

    /// <summary>The number of bytes that have been read.</summary>
    public int counter { get; private set; }

    public FIFOBuffer Push()
    {
        pushMode = true;
        return this;
    }

    public FIFOBuffer Pull()
    {
        pushMode = false;
        return this;
    }

    public FIFOBuffer SetBytes(byte[] source)
    {
        (buffer, counter) = (source, 0);
        return this;
    }

    public byte[] GetBytes() => pushMode ? [.. collector] : buffer;

    public FIFOBuffer Fill(ref int value)
    {
        if (pushMode) collector.AddRange(MemoryMarshal.AsBytes([value]));
        else value = MemoryMarshal.Read<int>(Take(sizeof(int)));
        return this;
    }

    /// <summary>Writes or reads a list of records, each of which handles its own fields.</summary>
    /// <param name="min">The minimum number of bytes in a record.</param>
    public FIFOBuffer FillRefType<T>(ref List<T> values, int min) where T : ByteSerializer, new()
    {
        var count = FillCount(values.Count, min);
        if (pushMode) values.ForEach(value => value.Serialize(this));
        else
        {
            values = new(count);
            for (var i = 0; i < count; i++)
            {
                values.Add(new());
                values[i].Deserialize(this);
            }
        }
        return this;
    }

    /// <summary>Writes or reads an array of plain numbers.</summary>
    public FIFOBuffer FillValType<T>(ref T[] values) where T : unmanaged
    {
        var size = Unsafe.SizeOf<T>();
        var count = FillCount(values.Length, size);
        if (pushMode) collector.AddRange(MemoryMarshal.AsBytes(values.AsSpan()));
        else values = MemoryMarshal.Cast<byte, T>(Take(count * size)).ToArray();
        return this;
    }

    private int FillCount(int count, int min)
    {
        Fill(ref count);
        if (!pushMode && (count < 0 || count > (buffer.Length - counter) / min))
            throw new InvalidDataException("A length in the file is larger than the file");
        return count;
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > buffer.Length - counter) throw new InvalidDataException("The file ends too early");
        counter += length;
        return buffer.AsSpan(counter - length, length);
    }
}

/// <summary>A record that can be written to bytes and read from them. One method lists its fields for both directions.</summary>
public abstract class ByteSerializer
{
    public FIFOBuffer Serialize(FIFOBuffer? buffer = null)
    {
        buffer = (buffer ?? new()).Push();
        Fill(buffer);
        return buffer;
    }

    public FIFOBuffer Deserialize(FIFOBuffer buffer)
    {
        Fill(buffer.Pull());
        return buffer;
    }

    /// <summary>Passes each stored field to the buffer, which writes or reads it.</summary>
    protected abstract void Fill(FIFOBuffer buffer);
}
