using KX.Engine;

namespace KX;

// Steps that report when they are done.
public static partial class Utilities
{
    /// <summary>
    /// Runs a step for each item, all at once or each after the one before has reported, and calls back once when all
    /// have. Missing items count as done; so does an item after its first report, whatever it reports later.
    /// </summary>
    public static void CallInSequence<T>(Action? callback, IEnumerable<T>? collection, Action<T, Action> each, bool waitPrevious)
    {
        var items = ReadAll(collection ?? []);
        var reports = 0;
        if (items.Count == 0) callback?.Invoke();
        else if (waitPrevious) RunFrom(0);
        else foreach (var item in items) Run(item, Report);

        void RunFrom(int index)
        {
            if (index == items.Count) return;
            Run(items[index], () =>
            {
                Report();
                RunFrom(index + 1);
            });
        }

        void Run(T item, Action done)
        {
            if (item is null) done();
            else each(item, Once(done));
        }

        void Report()
        {
            if (++reports == items.Count) callback?.Invoke();
        }
    }

    /// <inheritdoc cref="CallInSequence{T}(Action, IEnumerable{T}, Action{T, Action}, bool)"/>
    public static void CallInSequence<T>(Action? callback, bool waitPrevious, Action<T, Action> each, params T[]? collection)
        => CallInSequence(callback, collection, each, waitPrevious);

    /// <inheritdoc cref="CallInSequence{T}(Action, IEnumerable{T}, Action{T, Action}, bool)"/>
    public static void CallInSequence<T>(Action? callback, Action<T, Action> each, params T[]? collection)
        => CallInSequence(callback, collection, each, false);

    private static Action Once(Action action)
    {
        var called = false;
        return () =>
        {
            if (called) return;
            called = true;
            action();
        };
    }

    /// <summary>All items before the first step begins, so that steps may change the collection.</summary>
    private static List<T> ReadAll<T>(IEnumerable<T> collection)
    {
        var items = new List<T>();
        try
        {
            foreach (var item in collection) items.Add(item);
        }
        catch (Exception error)
        {
            var read = string.Concat(items.Select(item => $"{item}\n"));
            Log.Warning($"Exception caught while iterating the collection: {error.Message}\n{read}");
            throw;
        }
        return items;
    }
}
