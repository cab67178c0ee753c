namespace KX;

/// <summary>Tells whoever listens to something, by its key, that it has happened. Listeners may come and go meanwhile.</summary>
/// <param name="onFault">Hears what goes wrong in a listener, and the others are called all the same. Without it a fault reaches the caller.</param>
public sealed class EventsAction<TKey, T>(Action<Exception>? onFault = null) where TKey : notnull
{
    /// <summary>Each change makes a new array, so that whoever is telling goes on with theirs.</summary>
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

    /// <summary>Calls them in the order in which they have come, and each once, even if it listens to several of these.</summary>
    public void Call(T news, params ReadOnlySpan<TKey> keys)
    {
        using var told = keys.Length > 1 ? HashSetPool<Action<T>>.Get() : null;
        foreach (var key in keys)
            foreach (var listener in events.GetValueOrDefault(key, []))
                if (events[key].Contains(listener) && told?.Add(listener.action) != false) Call(listener, news); // an earlier one may have ended it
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

    private sealed class Listener(Action<T> action, int handle)
    {
        public readonly Action<T> action = action;
        public readonly int handle = handle;
    }
}
