namespace KX;

// Steps that report when they are done.
public static partial class Utilities
{
    /// <summary>
    /// Begins a step for each item, and calls back when all have reported: at once if there are none. Whoever reports twice counts once.
    /// </summary>
    /// <param name="each">Gets the item, and what it calls when it is done.</param>
    public static void CallInSequence<T>(Action? callback, IEnumerable<T> collection, Action<T, Action> each)
    {
        T[] items = [.. collection]; // a step may change the collection
        var waiting = Enumerable.Range(0, items.Length).ToHashSet();
        if (items.Length == 0) callback?.Invoke();
        for (var i = 0; i < items.Length; i++)
        {
            var number = i;
            each(items[i], () =>
            {
                if (waiting.Remove(number) && waiting.Count == 0) callback?.Invoke();
            });
        }
    }
}
