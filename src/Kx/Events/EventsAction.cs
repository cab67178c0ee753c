namespace KX;

/// <summary>An event with keys: calls the listeners of a key. Listeners can register and unregister during a call.</summary>
/// <param name="onError">
/// Called with the exception of a listener, before the next listener is called. If null, the exception reaches the caller.
/// </param>
public sealed class EventsAction<TKey, T>(Action<Exception>? onError = null) where TKey : notnull
{
    /// <summary>Each change creates a new array, so that a running call can continue with the old one.</summary>
    private readonly Dictionary<TKey, Listener[]> events = [];

    public void Register(TKey key, Action<T> action)
        => events[key] = [.. events.GetValueOrDefault(key, []), new(action, CallbackTable.Register())];

    public void Unregister(TKey key, Action<T> action)
    {
        if (Array.Find(events.GetValueOrDefault(key, []), listener => listener.action == action) is not { } gone) return;
        events[key] = Array.FindAll(events[key], listener => listener != gone);
        CallbackTable.Unregister(gone.handle);
    }

    public int Count(TKey key) => events.GetValueOrDefault(key, []).Length;

    /// <summary>Calls the listeners of the given keys. A listener of several of these keys is called only once.</summary>
    public void Call(T news, params ReadOnlySpan<TKey> keys)
    {
        using var told = keys.Length > 1 ? HashSetPool<Action<T>>.Get() : null;
        foreach (var key in keys)
            foreach (var listener in events.GetValueOrDefault(key, []))
                if (events[key].Contains(listener) && told?.Add(listener.action) != false) Call(listener, news); // it may have been removed meanwhile
    }

    private void Call(Listener listener, T news)
    {
        try
        {
            listener.action(news);
        }
        catch (Exception error) when (onError != null)
        {
            onError(error);
        }
    }

    private sealed class Listener(Action<T> action, int handle)
    {
        public readonly Action<T> action = action;
        public readonly int handle = handle;
    }
}
