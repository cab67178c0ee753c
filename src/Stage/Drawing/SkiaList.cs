using System.Numerics;

namespace Stage.Drawing;

/// <summary>
/// A list for Skia calls that only take whole arrays. The arrays are reused, so they can be longer than the list and are filled up with empty items.
/// Their length is divisible by three, because Skia could complete an unfinished triangle with vertices of the next draw.
/// </summary>
internal sealed class SkiaList<T> where T : struct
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
