namespace KX;

/// <summary>Tells whoever listens to something, by its key, that it has happened. Listeners may come and go meanwhile.</summary>
/// <param name="onFault">With it a fault of one listener keeps the others from nothing. Otherwise it goes to the caller.</param>
public sealed class EventsAction<TKey, T>(Action<Exception>? onFault = null) where TKey : notnull
{
    private readonly Dictionary<TKey, List<Listener>> events = [];

    public void Register(TKey key, Action<T> action)
    {
        if (!events.TryGetValue(key, out var listeners)) events.Add(key, listeners = []);
        listeners.Add(new(action, CallbackTable.Register()));
    }

    public void Unregister(TKey key, Action<T> action)
    {
        if (!events.TryGetValue(key, out var listeners) || listeners.Find(listener => listener.action == action) is not { } gone) return;
        listeners.Remove(gone);
        CallbackTable.Unregister(gone.handle);
    }

    /// <summary>Calls them in the order in which they have come, and each once, even if it listens to several of these.</summary>
    public void Call(T news, params ReadOnlySpan<TKey> keys)
    {
        var told = new HashSet<Action<T>>();
        foreach (var key in keys)
            foreach (var listener in events.GetValueOrDefault(key)?.ToArray() ?? [])
                if (events[key].Contains(listener) && told.Add(listener.action)) Call(listener, news); // an earlier one may have ended it
    }

    private void Call(Listener listener, T news)
    {
        try
        {
            listener.action(news);
        }
        catch (Exception error) when (onFault != null)
        {
            onFault(error);
        }
    }

    private sealed record Listener(Action<T> action, int handle);
}
