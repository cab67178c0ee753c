namespace VL2.Gameplay.Modules.AI;

internal static class OrderedLists
{
    /// <summary>Keeps a short list in order. Of equals the first stays before the others.</summary>
    public static void AddInOrder<T>(this List<T> list, T item, Func<T, T, bool> isBefore)
    {
        var place = list.Count;
        while (place > 0 && isBefore(item, list[place - 1])) place--;
        list.Insert(place, item);
    }
}
