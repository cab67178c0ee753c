using System.Diagnostics.CodeAnalysis;

namespace Stage.Drawing;

/// <summary>A cache of recent items. Once full, it drops everything that wasn't used since it was last full.</summary>
/// <param name="onForgotten">Called for each dropped value, to free its resources.</param>
internal sealed class RecentCache<TKey, TValue>(int capacity, Action<TValue>? onForgotten = null) where TKey : notnull
{
    private Dictionary<TKey, TValue> recent = [];
    private Dictionary<TKey, TValue> older = [];

    public bool TryGet(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        if (recent.TryGetValue(key, out value)) return true;
        if (!older.Remove(key, out value)) return false;
        Add(key, value);
        return true;
    }

    public void Add(TKey key, TValue value)
    {
        if (recent.Count >= capacity)
        {
            (recent, older) = (older, recent);
            foreach (var forgotten in recent.Values) onForgotten?.Invoke(forgotten);
            recent.Clear();
        }
        recent[key] = value;
    }
}
