using System.Collections;

namespace VL2.Extensions;

/// <summary>
/// A chain of items that carry their own links, so that moving one from list to list allocates nothing.
/// An item is in one list at most: adding it takes it out of its old one. A <c>where</c> and whatever is
/// removed must be members. Code that runs every tick walks from <see cref="first"/> along <c>next</c> itself,
/// because an enumerator is an object.
/// </summary>
public partial class IntrusiveList<T> : ValuesBase, IEnumerable<T> where T : IntrusiveList<T>.Item
{
    public T? first;
    public T? last;

    public bool IsEmpty => first == null;

    public void AddFirst(T item)
    {
        item.Detach();
        Link(null, item, first);
    }

    public void AddLast(T item)
    {
        item.Detach();
        Link(last, item, null);
    }

    /// <summary>Adds at the end when there is no <paramref name="where"/>.</summary>
    public void AddBefore(T item, T? where)
    {
        item.Detach();
        Link(where == null ? last : where.prev, item, where);
    }

    /// <summary>Adds at the front when there is no <paramref name="where"/>.</summary>
    public void AddAfter(T item, T? where)
    {
        item.Detach();
        Link(where, item, where == null ? first : where.next);
    }

    public T? RemoveFirst()
    {
        var item = first;
        item?.Detach();
        return item;
    }

    public T? RemoveLast()
    {
        var item = last;
        item?.Detach();
        return item;
    }

    public void Remove(Item item)
    {
        if (item.prev == null) first = item.next;
        else item.prev.next = item.next;
        if (item.next == null) last = item.prev;
        else item.next.prev = item.prev;
        item.next = item.prev = null;
        item.root = null;
    }

    /// <summary>
    /// Each step looks up the next item only when it is asked for: items added behind the current one are visited,
    /// and removing the current one ends the walk.
    /// </summary>
    public IEnumerator<T> GetEnumerator()
    {
        for (var item = first; item != null; item = item.next) yield return item;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Link(T? before, T item, T? after)
    {
        item.prev = before;
        item.next = after;
        item.root = this;
        if (before == null) first = item;
        else before.next = item;
        if (after == null) last = item;
        else after.prev = item;
    }
}
