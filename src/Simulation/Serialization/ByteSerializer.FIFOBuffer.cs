/*
 * Writes values to bytes and reads them back through the same Fill calls, so that one description
 * of a type's fields serves both ways. Push makes the calls append to the collector, Pull makes
 * them read the buffer at the counter, which moves on by the size of each value. To write, call
 * Push, fill, then take GetBytes; to read, call SetBytes and Pull, then fill. Neither names nor
 * types are stored, so values must be read in the order and with the types they were written.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using KX;

namespace VL2.Serialization;

public abstract partial class ByteSerializer
{
    public class FIFOBuffer : IFIFOBuffer
    {
        private readonly List<byte> collector = [];
        private bool pushMode;
        private byte[]? buffer;

        /// <summary>Where the next value is read from.</summary>
        public int counter { get; private set; }

        /// <summary>The number of bytes given to read.</summary>
        public int size => buffer?.Length ?? 0;

        /// <summary>While writing what was written so far, while reading what was given to read.</summary>
        public byte[]? GetBytes() => pushMode ? [.. collector] : buffer;

        public void ResetCounter() => counter = 0;

        public IFIFOBuffer Push()
        {
            pushMode = true;
            return this;
        }

        public IFIFOBuffer Pull()
        {
            pushMode = false;
            return this;
        }

        /// <summary>
        /// Keeps the array itself, not a copy, and leaves the counter where it was; to read a
        /// second array from its start, call ResetCounter or Clear too.
        /// </summary>
        public IFIFOBuffer SetBytes(byte[] source)
        {
            buffer = source;
            return this;
        }

        /// <summary>
        /// The mode survives: after Push and Clear the buffer still writes.
        /// </summary>
        public IFIFOBuffer Clear()
        {
            buffer = null;
            collector.Clear();
            counter = 0;
            return this;
        }

        public IFIFOBuffer Fill(ref int value) => FillImage(ref value);

        public IFIFOBuffer Fill(ref float value) => FillImage(ref value);

        public IFIFOBuffer Fill(ref bool value)
        {
            var image = (byte)(value ? 1 : 0);
            FillImage(ref image);
            // Any byte but 0 reads as true.
            value = image != 0;
            return this;
        }

        public IFIFOBuffer Fill(ref Vector2 value) => FillImage(ref value.x).FillImage(ref value.y);

        public IFIFOBuffer Fill<T>(ref T value) where T : struct, Enum
        {
            var number = pushMode ? ((IConvertible)value).ToInt32(null) : 0;
            FillImage(ref number);
            // Unboxing an int as T works only for enums based on int; one based on byte would
            // throw here.
            if (!pushMode) value = (T)(object)number;
            return this;
        }

        public IFIFOBuffer FillRefType<T>(ref List<T> values) where T : ByteSerializer, new()
        {
            var count = FillCount(ref values);
            for (var i = 0; i < count; i++)
            {
                if (pushMode)
                {
                    values[i].Serialize(this);
                    continue;
                }
                var value = new T();
                value.Deserialize(this);
                values.Add(value);
            }
            return this;
        }

        public IFIFOBuffer FillValType<T>(ref List<T> values) where T : unmanaged
        {
            var count = FillCount(ref values);
            for (var i = 0; i < count; i++)
            {
                var value = pushMode ? values[i] : default;
                FillImage(ref value);
                if (!pushMode) values.Add(value);
            }
            return this;
        }

        /// <summary>
        /// Puts the length, as an int, ahead of the items. Reading replaces the caller's list with
        /// a new one, and a negative count throws in the list's constructor.
        /// </summary>
        private int FillCount<T>(ref List<T> values)
        {
            var count = pushMode ? values.Count : 0;
            FillImage(ref count);
            // A broken count must not reserve more memory than there are bytes to fill it from.
            if (!pushMode) values = new List<T>(int.Min(count, size - counter));
            return count;
        }

        /// <summary>
        /// Copies the value's memory as it is, in the byte order of the machine. Reading throws
        /// when fewer bytes are left than T needs, before the counter moves.
        /// </summary>
        private FIFOBuffer FillImage<T>(ref T value) where T : unmanaged
        {
            if (pushMode)
            {
                collector.AddRange(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));
                return this;
            }
            value = MemoryMarshal.Read<T>(buffer.AsSpan(counter));
            counter += Unsafe.SizeOf<T>();
            return this;
        }
    }
}
