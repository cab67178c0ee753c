namespace KX.Events;

/// <summary>Pooled lists of listeners.</summary>
internal static class ListenerLists
{
    /// <summary>Takes a list for the first listener.</summary>
    public static void Add<TAction>(ref List<TAction>? listeners, TAction? action) where TAction : Delegate
    {
        if (action == null) return;
        listeners ??= ListPool<TAction>.Get();
        listeners.Add(action);
    }

    /// <summary>Gives the list back with the last listener.</summary>
    public static void Remove<TAction>(ref List<TAction>? listeners, TAction? action) where TAction : Delegate
    {
        if (listeners == null || action == null) return;
        listeners.Remove(action);
        if (listeners.Count == 0) ListPool<TAction>.Release(ref listeners);
    }

    /// <summary>What one invocation calls: listeners may come and go meanwhile.</summary>
    public static List<TAction> Copy<TAction>(List<TAction> listeners) where TAction : Delegate
    {
        var copy = ListPool<TAction>.Get();
        copy.AddRange(listeners);
        return copy;
    }
}
