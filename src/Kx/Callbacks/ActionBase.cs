namespace KX.Callbacks;

/// <summary>A list of callbacks that shows up in the <see cref="CallbackTable"/> for as long as it lives.</summary>
public abstract class ActionBase<TSelf, TCallback>
    where TSelf : ActionBase<TSelf, TCallback>
    where TCallback : Delegate
{
    private readonly int idx;
    private readonly CallbackHolder<TCallback> holder;

    protected ActionBase(TCallback? action)
    {
        idx = CallbackTable.Register(action);
        holder = (CallbackHolder<TCallback>)CallbackTable.GetHolder(idx)!;
    }

    // On the collector's thread. It only frees the slot: the list may still be in use.
    ~ActionBase() => CallbackTable.Unregister(idx);

    /// <summary>The live list: what is added while it is called is called too.</summary>
    protected List<TCallback> callbacks => holder.callbacks;

    public int Count() => callbacks.Count;
    public void AddListener(TCallback? action) => holder.AddCallback(action);
    public void RemoveListener(TCallback? action) => holder.RemoveCallback(action);
    public void RemoveAllListeners() => callbacks.Clear();

    /// <summary>Adds the listener at the end, in place of an earlier equal one.</summary>
    public void AddListenerDistinct(TCallback? action)
    {
        RemoveListener(action);
        AddListener(action);
    }

    /// <summary>Adds the callback to this very object.</summary>
    public static TSelf operator +(ActionBase<TSelf, TCallback> action0, TCallback? action1)
    {
        action0.AddListener(action1);
        return (TSelf)action0;
    }

    /// <summary>Removes the callback from this very object.</summary>
    public static TSelf operator -(ActionBase<TSelf, TCallback> action0, TCallback? action1)
    {
        action0.RemoveListener(action1);
        return (TSelf)action0;
    }
}
