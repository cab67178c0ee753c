namespace VL2.Extensions;

/// <summary>
/// A queue of fixed capacity that can also be taken from at its end. Pushing into a full one drops the oldest item.
/// </summary>
public class CircularQueue<T>(int capacity)
{
    private readonly T[] items = new T[capacity];
    private int frontIndex;
    private int backIndex;
    private int size;

    public bool IsEmpty() => size == 0;

    public void Push(T item)
    {
        items[backIndex] = item;
        IncrementIndex(ref backIndex);
        if (size < items.Length) size++;
        else IncrementIndex(ref frontIndex);
    }

    public T Pop()
    {
        if (size == 0) throw new InvalidOperationException("Trying to Pop() from an empty queue");
        var item = items[frontIndex];
        IncrementIndex(ref frontIndex);
        size--;
        return item;
    }

    /// <summary>Takes the newest item.</summary>
    public T PopBack()
    {
        if (size == 0) throw new InvalidOperationException("Trying to PopBack() from an empty queue");
        DecrementIndex(ref backIndex);
        size--;
        return items[backIndex];
    }

    /// <summary>Reads the newest item.</summary>
    public T GetBack()
    {
        if (size == 0) throw new InvalidOperationException("Trying to GetBack() from an empty queue");
        var index = backIndex;
        DecrementIndex(ref index);
        return items[index];
    }

    private void IncrementIndex(ref int index)
    {
        if (++index >= items.Length) index = 0;
    }

    private void DecrementIndex(ref int index)
    {
        if (--index < 0) index = items.Length - 1;
    }
}
