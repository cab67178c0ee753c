namespace VL2.Extensions;

/// <summary>Keeps the greatest items it has seen, up to its capacity, in ascending order.</summary>
public class CircularSortedArray<T>(int capacity) where T : IComparable<T>
{
    private readonly T[] items = new T[capacity];
    private int size;

    /// <summary>Puts the item behind those equal to it. In a full array the smallest falls out, even if it is the new one.</summary>
    public void Add(T item)
    {
        var position = 0;
        while (position < size && items[position].CompareTo(item) <= 0) position++;

        if (size < items.Length)
        {
            Array.Copy(items, position, items, position + 1, size - position);
            items[position] = item;
            size++;
        }
        else if (position > 0)
        {
            Array.Copy(items, 1, items, 0, position - 1);
            items[position - 1] = item;
        }
    }

    public bool Contains(T item)
    {
        for (var i = 0; i < size; i++)
            if (items[i].CompareTo(item) == 0) return true;
        return false;
    }
}
