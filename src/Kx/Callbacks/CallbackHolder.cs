namespace KX.Callbacks;

public abstract class CallbackHolderBase
{
    /// <summary>Where the list was made.</summary>
    public string stackTrace { get; } = Environment.StackTrace;
}

/// <summary>Callbacks in the order they were added; one may be there several times.</summary>
public sealed class CallbackHolder<TCallback> : CallbackHolderBase where TCallback : Delegate
{
    public CallbackHolder(TCallback? callback) => AddCallback(callback);

    public List<TCallback> callbacks { get; } = [];

    public void AddCallback(TCallback? callback)
    {
        if (callback != null) callbacks.Add(callback);
    }

    public void RemoveCallback(TCallback? callback)
    {
        if (callback != null) callbacks.Remove(callback);
    }
}
