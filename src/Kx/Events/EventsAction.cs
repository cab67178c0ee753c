/// <summary>Lists of callbacks, each under a key.</summary>
public sealed class EventsAction<T> where T : notnull
{
    private readonly Dictionary<T, List<Action?>> events = [];

    public void Register(T key, Action? action)
    {
        if (events.TryGetValue(key, out var actions)) actions.Add(action);
        else events[key] = [action];
    }

    public void Unregister(T key) => events.Remove(key);

    public void Unregister(T key, Action? action)
    {
        if (events.TryGetValue(key, out var actions)) actions.Remove(action);
    }

    /// <summary>Calls all callbacks of the key in order. They must not change the list of their own key.</summary>
    public void Call(T key)
    {
        if (!events.TryGetValue(key, out var actions)) return;
        foreach (var action in actions) action?.Invoke();
    }

    public void Clear() => events.Clear();
}
