using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace KX;

/// <summary>
/// A map for a handful of entries. It keeps them in the order in which their keys first came and finds a key by
/// looking through all of them, so its order is the same on every machine and each entry has an index.
/// </summary>
public partial class SimpleDictionary<K, V>(int capacity = 4, IEqualityComparer<K>? keyEqualityComparer = null)
    : IDictionary<K, V> where K : notnull
{
    private readonly List<K> keys = new(capacity);
    private readonly List<V> values = new(capacity);

    public int Count => keys.Count;

    /// <summary>The keys themselves, not a copy.</summary>
    public List<K> Keys => keys;

    /// <summary>The values themselves, not a copy.</summary>
    public List<V> Values => values;

    public V this[K key]
    {
        get => IndexOf(key) is >= 0 and var index
            ? values[index]
            : throw new ArgumentException("Value does not fall within the expected range.");
        set
        {
            var index = IndexOf(key);
            if (index >= 0) values[index] = value;
            else Insert(key, value);
        }
    }

    public void Add(K key, V value)
    {
        if (IndexOf(key) >= 0) throw new ArgumentException("Duplicate objects in argument.");
        Insert(key, value);
    }

    public void Add(KeyValuePair<K, V> pair) => Add(pair.Key, pair.Value);

    public bool ContainsKey(K key) => IndexOf(key) >= 0;

    public bool Contains(KeyValuePair<K, V> pair) => IndexOf(pair) >= 0;

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out V value)
    {
        var index = IndexOf(key);
        value = index >= 0 ? values[index] : default;
        return index >= 0;
    }

    /// <summary>-1 for an absent key.</summary>
    public int IndexOf(K key)
    {
        var stored = CollectionsMarshal.AsSpan(keys);
        if (keyEqualityComparer == null)
        {
            // Asked for by name in the loop, the default comparer costs no call for numbers and enumerations.
            for (var i = 0; i < stored.Length; i++)
                if (EqualityComparer<K>.Default.Equals(stored[i], key)) return i;
            return -1;
        }

        for (var i = 0; i < stored.Length; i++)
            if (keyEqualityComparer.Equals(stored[i], key)) return i;
        return -1;
    }

    /// <summary>-1 when the key is absent or has another value.</summary>
    public int IndexOf(KeyValuePair<K, V> pair)
    {
        var index = IndexOf(pair.Key);
        return index >= 0 && EqualityComparer<V>.Default.Equals(values[index], pair.Value) ? index : -1;
    }

    public K GetKeyAt(int index) => keys[index];
    public void GetKeyAt(int index, out K key) => key = keys[index];

    public V GetValueAt(int index) => values[index];
    public void GetValueAt(int index, out V value) => value = values[index];

    public KeyValuePair<K, V> GetAt(int index) => new(keys[index], values[index]);
    public void GetAt(int index, out KeyValuePair<K, V> pair) => pair = GetAt(index);

    public bool Remove(K key) => RemoveFound(IndexOf(key));

    public bool Remove(KeyValuePair<K, V> pair) => RemoveFound(IndexOf(pair));

    public void RemoveAt(int index)
    {
        keys.RemoveAt(index);
        values.RemoveAt(index);
    }

    /// <summary>Asks about each entry once, from the last to the first.</summary>
    public void RemoveAll(Func<KeyValuePair<K, V>, bool> predicate)
    {
        for (var i = Count - 1; i >= 0; i--)
            if (predicate(GetAt(i))) RemoveAt(i);
    }

    public void Clear()
    {
        keys.Clear();
        values.Clear();
    }

    private void Insert(K key, V value)
    {
        keys.Add(key);
        values.Add(value);
    }

    private bool RemoveFound(int index)
    {
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }
}
