namespace VL2.Gameplay.Modules.AI;

internal static class SortedInsertion
{
    /// <summary>Inserts an item into a short sorted list. Equal items stay in the order of their insertion.</summary>
    public static void AddInOrder<T>(this List<T> list, T item, Func<T, T, bool> isBefore)
    {
        var place = list.Count;
        while (place > 0 && isBefore(item, list[place - 1])) place--;
        list.Insert(place, item);
    }
}
