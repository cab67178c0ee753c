using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VL2.Packs;

/// <summary>
/// Takes values one after the other, and gives them back in the same order. They stand there without any names, the lowest byte of a number first.
/// Of what it reads it believes nothing that the rest of the bytes can't hold.
/// </summary>
public sealed class FIFOBuffer
{
    private readonly List<byte> collector = [];
    private byte[] buffer = [];
    private bool pushMode;

    /// <summary>So far the bytes have been read.</summary>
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

    /// <summary>A list of records, each of which fills in its own fields.</summary>
    /// <param name="least">So many bytes has each of them at least.</param>
    public FIFOBuffer FillRefType<T>(ref List<T> values, int least) where T : ByteSerializer, new()
    {
        var count = FillCount(values.Count, least);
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

    /// <summary>Plain numbers.</summary>
    public FIFOBuffer FillValType<T>(ref T[] values) where T : unmanaged
    {
        var size = Unsafe.SizeOf<T>();
        var count = FillCount(values.Length, size);
        if (pushMode) collector.AddRange(MemoryMarshal.AsBytes(values.AsSpan()));
        else values = MemoryMarshal.Cast<byte, T>(Take(count * size)).ToArray();
        return this;
    }

    private int FillCount(int count, int least)
    {
        Fill(ref count);
        if (!pushMode && (count < 0 || count > (buffer.Length - counter) / least))
            throw new InvalidDataException("It says that it is longer than it is");
        return count;
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > buffer.Length - counter) throw new InvalidDataException("It ends too early");
        counter += length;
        return buffer.AsSpan(counter - length, length);
    }
}
