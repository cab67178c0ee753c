namespace KX.Events;

/// <summary>Remembers callbacks and who added them, for the developer console, without keeping them alive.</summary>
public static class SimpleEventDebug
{
    private static readonly List<Item> listeners = [];

    public static void AddListener(Action? action)
    {
        if (action != null) listeners.Add(new Item(action, Environment.StackTrace));
    }

    public static void RemoveListener(Action? action)
    {
        if (action != null) listeners.RemoveAll(item => action.Equals(item.GetMethod()));
    }

    public static List<Item> GetActions() => listeners;

    public sealed class Item(Action action, string trace)
    {
        private readonly WeakReference<Action> action = new(action);

        /// <summary>The call stack when the callback was added.</summary>
        public string trace { get; } = trace;

        /// <summary>The callback, or null when it is gone.</summary>
        public Action? GetMethod() => action.TryGetTarget(out var method) ? method : null;
    }
}
