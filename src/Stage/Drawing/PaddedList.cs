using System.Numerics;

namespace Stage.Drawing;

/// <summary>
/// Skia takes whole arrays, and several of equal length. This list hands out arrays whose length is three times a power of two, with empty items at
/// the end, and uses them again in the next frame. Three, because a graphics card gets the corners of several draws in one row: a triangle left
/// unfinished at the end would take the corners of the next.
/// </summary>
internal sealed class PaddedList<T> where T : struct
{
    private readonly T[]?[] arrays = new T[]?[32];
    private T[] items = new T[256];

    public int Count { get; private set; }

    public T this[int index] => items[index];

    public void Add(in T item)
    {
        if (Count == items.Length) Array.Resize(ref items, Count * 2);
        items[Count++] = item;
    }

    public void Clear() => Count = 0;

    public T[] ToPaddedArray()
    {
        var triangles = BitOperations.RoundUpToPowerOf2((uint)(Count + 2) / 3);
        var array = arrays[BitOperations.Log2(triangles)] ??= new T[3 * triangles];
        Array.Copy(items, array, Count);
        Array.Clear(array, Count, array.Length - Count);
        return array;
    }
}
