using KX;

namespace VL2.Serialization;

public abstract partial class ByteSerializer
{
    /// <summary>
    /// Bytes in the order of the fills, without tags or gaps. After <see cref="Push"/> a fill appends its value, after
    /// <see cref="Pull"/> it reads the value back. Everything returns the buffer itself.
    /// </summary>
    public interface IFIFOBuffer
    {
        IFIFOBuffer Push();
        IFIFOBuffer Pull();

        /// <summary>What is to be read.</summary>
        IFIFOBuffer SetBytes(byte[] source);

        IFIFOBuffer Clear();

        IFIFOBuffer Fill(ref int value);
        IFIFOBuffer Fill(ref float value);
        IFIFOBuffer Fill(ref bool value);
        IFIFOBuffer Fill(ref Vector2 value);

        /// <summary>The number of records, then each as it packs itself. Reading makes a new list and new records.</summary>
        IFIFOBuffer FillRefType<T>(ref List<T> values) where T : ByteSerializer, new();

        /// <summary>The number of values, then each as it lies in memory. Reading makes a new list.</summary>
        IFIFOBuffer FillValType<T>(ref List<T> values) where T : unmanaged;

        /// <summary>An enumeration over 32-bit integers, as one of them.</summary>
        IFIFOBuffer Fill<T>(ref T value) where T : struct, Enum;
    }
}
