using System.Collections;
using System.Runtime.CompilerServices;

namespace KX;

/// <summary>A queue with a fixed capacity, which drops its oldest item when a new one doesn't fit. Items can be taken from both ends.</summary>
public sealed class CircularQueue<T>(int capacity) : IReadOnlyList<T>
{
    private readonly T[] items = new T[capacity];

    /// <summary>Index of the oldest item.</summary>
    private int front;

    public int Count { get; private set; }

    public bool isFull => Count == items.Length;

    public T this[int index] => items[PlaceOf(index)];

    /// <summary>Adds an item at the end. In a full queue it replaces the oldest item.</summary>
    public void Push(T item)
    {
        if (isFull) Pop();
        items[PlaceOf(Count++)] = item;
    }

    /// <summary>Removes and returns the oldest item.</summary>
    public T Pop()
    {
        var item = Take(0);
        front = PlaceOf(1);
        return item;
    }

    /// <summary>Removes and returns the newest item.</summary>
    public T PopBack() => Take(Count - 1);

    public IEnumerator<T> GetEnumerator()
    {
        for (var i = 0; i < Count; i++) yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private int PlaceOf(int index) => (front + index) % items.Length;

    private T Take(int index, [CallerMemberName] string operation = "")
    {
        if (Count == 0) throw new InvalidOperationException($"Trying to {operation}() from an empty queue");
        var place = PlaceOf(index);
        var item = items[place];
        items[place] = default!; // or it would stay in memory
        Count--;
        return item;
    }
}
