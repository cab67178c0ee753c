namespace KX;

public static class DictionaryExt
{
    /// <summary>Returns the value of a key. If the key is missing, it is added with a new value.</summary>
    public static V GetOrCreateValue<K, V>(this IDictionary<K, V> map, K key) where V : new()
    {
        if (!map.TryGetValue(key, out var value)) map.Add(key, value = new());
        return value;
    }
}
