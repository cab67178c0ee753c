namespace KX.Events;

/// <summary>
/// An event as a plain value: it costs nothing while nobody listens.
/// Leave it in its owner's field: a copy would share the listeners. The owner disposes of it.
/// </summary>
public struct SimpleValueEvent : ISimpleEvent, IDisposable
{
    private List<Action>? listeners;

    public readonly int Count() => listeners?.Count ?? 0;

    public void AddListener(Action? action) => ListenerLists.Add(ref listeners, action);

    public void RemoveListener(Action? action) => ListenerLists.Remove(ref listeners, action);

    /// <summary>Adds the listener at the end, in place of an earlier equal one.</summary>
    public void AddListenerDistinct(Action? action)
    {
        RemoveListener(action);
        AddListener(action);
    }

    public void RemoveAllListeners() => Dispose();

    public void Dispose()
    {
        if (listeners != null) ListPool<Action>.Release(ref listeners);
    }

    public readonly void Invoke()
    {
        if (listeners == null) return;
        var copy = ListenerLists.Copy(listeners);
        foreach (var listener in copy) listener();
        ListPool<Action>.Release(copy);
    }
}

/// <summary>A <see cref="SimpleValueEvent"/> with an argument.</summary>
public struct SimpleValueEvent<T> : ISimpleEvent, IDisposable
{
    private List<Action<T>>? listeners;

    public readonly int Count() => listeners?.Count ?? 0;

    public void AddListener(Action<T>? action) => ListenerLists.Add(ref listeners, action);

    public void RemoveListener(Action<T>? action) => ListenerLists.Remove(ref listeners, action);

    /// <summary>Adds the listener at the end, in place of an earlier equal one.</summary>
    public void AddListenerDistinct(Action<T>? action)
    {
        RemoveListener(action);
        AddListener(action);
    }

    public void RemoveAllListeners() => Dispose();

    public void Dispose()
    {
        if (listeners != null) ListPool<Action<T>>.Release(ref listeners);
    }

    public readonly void Invoke(T arg)
    {
        if (listeners == null) return;
        var copy = ListenerLists.Copy(listeners);
        foreach (var listener in copy) listener(arg);
        ListPool<Action<T>>.Release(copy);
    }
}
