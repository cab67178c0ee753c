namespace KX.Events;

/// <summary>
/// The listeners of an event, in the order they were added; one may be there several times.
/// Not locked: an event belongs to one thread.
/// </summary>
public abstract class SimpleEventBase<TAction> : ISimpleEvent where TAction : Delegate
{
    // The event's own rather than a pooled list: nobody disposes of events, and a finalizer
    // would give the list back on another thread while it may still be read.
    private readonly List<TAction> listeners = [];

    public void AddListener(TAction? action)
    {
        if (action != null) listeners.Add(action);
    }

    public void RemoveListener(TAction? action)
    {
        if (action != null) listeners.Remove(action);
    }

    /// <summary>Adds the listener at the end, in place of an earlier equal one.</summary>
    public void AddListenerDistinct(TAction? action)
    {
        RemoveListener(action);
        AddListener(action);
    }

    public void RemoveAllListeners() => listeners.Clear();

    public int Count() => listeners.Count;

    /// <summary>The live list, to look at.</summary>
    public List<TAction> GetListeners() => listeners;

    /// <summary>
    /// What one invocation calls. Give it back with <see cref="ReleaseListenersCopy"/>;
    /// when a listener fails it is simply dropped.
    /// </summary>
    protected List<TAction> AcquireListenersCopy() => ListenerLists.Copy(listeners);

    protected static void ReleaseListenersCopy(List<TAction> copy) => ListPool<TAction>.Release(copy);
}
