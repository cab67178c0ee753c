namespace VL2.Extensions;

/// <summary>Many items leave at once. They stay linked to each other.</summary>
public partial class IntrusiveList<T>
{
    public void Clear()
    {
        Release(first);
        first = last = null;
    }

    /// <summary>Cuts off everything behind the item.</summary>
    public void RemoveFrom(T item)
    {
        if (first == null) return;
        var rest = item.next;
        last = item;
        item.next = null;
        if (rest != null) rest.prev = null;
        Release(rest);
    }

    /// <summary>
    /// Takes up to <paramref name="count"/> items from the front, as a chain along <c>next</c>.
    /// Returns how many there were. Read an item's <c>next</c> before adding it to a list.
    /// </summary>
    public int CutFirst(int count, out T? firstNode)
    {
        firstNode = null;
        if (count < 1 || first == null) return 0;

        firstNode = first;
        var end = first;
        var taken = 1;
        for (; taken < count && end.next != null; taken++) end = end.next;

        first = end.next;
        end.next = null;
        if (first == null) last = null;
        else first.prev = null;
        Release(firstNode);
        return taken;
    }

    private static void Release(T? chain)
    {
        for (var item = chain; item != null; item = item.next) item.root = null;
    }
}
