using System.Collections;

namespace VL2.Extensions;

/// <summary>
/// Keeps released items for reuse, so that a match allocates nothing once its pools are warm. Enumerates the free
/// ones, the next to be handed out first. Items come back as they were left: whoever takes one initialises it.
/// </summary>
public class ObjectPool<T> : ValuesBase, IEnumerable<T> where T : IntrusiveList<T>.Item, new()
{
    private readonly IntrusiveList<T> free = new();

    public ObjectPool(uint capacity)
    {
        for (var i = 0u; i < capacity; i++) free.AddLast(new T());
    }

    public T Allocate() => free.RemoveFirst() ?? new T();

    /// <summary>
    /// So many items as a chain along <c>next</c>; none for a count below 1.
    /// Read an item's <c>next</c> before adding it to a list.
    /// </summary>
    public T? Allocate(int count)
    {
        var taken = free.CutFirst(count, out var head);
        for (; taken < count; taken++)
        {
            var item = new T { next = head };
            if (head != null) head.prev = item;
            head = item;
        }
        return head;
    }

    public void Deallocate(T item) => free.AddFirst(item);

    /// <summary>Takes back all members of the list and leaves it empty.</summary>
    public void Deallocate(IntrusiveList<T> list)
    {
        while (list.first != null) free.AddFirst(list.first);
    }

    public void Clear() => free.Clear();

    public IEnumerator<T> GetEnumerator() => free.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
