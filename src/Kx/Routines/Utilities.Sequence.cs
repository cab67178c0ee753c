namespace KX;

// Steps that report when they are done.
public static partial class Utilities
{
    /// <summary>
    /// Starts a step for each item, without waiting for the previous steps. Calls back when all steps have reported that they are done, or at once if
    /// there are no items.
    /// </summary>
    /// <param name="each">Starts the step for an item. Its second argument is the callback by which the step reports that it is done.</param>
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
