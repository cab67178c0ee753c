using System.Collections;

namespace KX;

/// <summary>The dictionary as those see it who know only the standard interfaces, typed or not.</summary>
public partial class SimpleDictionary<K, V> : IDictionary
{
    private object? syncRoot;

    public bool IsReadOnly => false;
    public bool IsFixedSize => false;
    public bool IsSynchronized => false;

    /// <summary>A lock for callers that want one; the dictionary itself never takes it.</summary>
    public object SyncRoot => syncRoot ?? Interlocked.CompareExchange(ref syncRoot, new object(), null) ?? syncRoot;

    ICollection<K> IDictionary<K, V>.Keys => keys;
    ICollection<V> IDictionary<K, V>.Values => values;
    ICollection IDictionary.Keys => keys;
    ICollection IDictionary.Values => values;

    object? IDictionary.this[object key]
    {
        get => this[(K)key];
        set => this[(K)key] = (V)value!;
    }

    public void CopyTo(KeyValuePair<K, V>[] array, int arrayIndex)
    {
        CheckRoom(array, arrayIndex);
        for (var i = 0; i < Count; i++) array[arrayIndex + i] = GetAt(i);
    }

    void ICollection.CopyTo(Array array, int index)
    {
        CheckRoom(array, index);
        for (var i = 0; i < Count; i++) array.SetValue(GetAt(i), index + i);
    }

    bool IDictionary.Contains(object key) => ContainsKey((K)key);
    void IDictionary.Add(object key, object? value) => Add((K)key, (V)value!);
    void IDictionary.Remove(object key) => Remove((K)key);

    private void CheckRoom(Array array, int from)
    {
        ArgumentNullException.ThrowIfNull(array);
        ArgumentOutOfRangeException.ThrowIfNegative(from);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(from, array.Length);
        if (array.Length - from < Count) throw new ArgumentException("Array too small");
    }
}
