namespace KX;

/// <summary>Keeps the greatest items up to its capacity, without allocating.</summary>
public sealed class CircularSortedArray<T>(int capacity) where T : IComparable<T>
{
    private readonly T[] all = new T[capacity];
    private int size;

    /// <summary>In ascending order.</summary>
    public ReadOnlySpan<T> items => all.AsSpan(0, size);

    /// <summary>Inserts the item after all items that are equal to it. A full array drops its smallest item, which can be the new one.</summary>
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
