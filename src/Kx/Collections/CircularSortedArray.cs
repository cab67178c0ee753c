namespace KX;

/// <summary>Keeps the greatest of all that is added, up to its capacity, and makes no garbage.</summary>
public sealed class CircularSortedArray<T>(int capacity) where T : IComparable<T>
{
    private readonly T[] all = new T[capacity];
    private int size;

    /// <summary>The greatest last.</summary>
    public ReadOnlySpan<T> items => all.AsSpan(0, size);

    /// <summary>Puts the item behind those equal to it. In a full array the smallest falls out, even if it is the new one.</summary>
    public void Add(T item)
    {
        var position = 0;
        while (position < size && all[position].CompareTo(item) <= 0) position++;
        if (size < all.Length)
        {
            Array.Copy(all, position, all, position + 1, size++ - position);
            all[position] = item;
        }
        else if (position > 0)
        {
            Array.Copy(all, 1, all, 0, position - 1);
            all[position - 1] = item;
        }
    }

    public void Clear()
    {
        Array.Clear(all);
        size = 0;
    }
}
