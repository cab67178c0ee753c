namespace KX;

public static class DictionaryExt
{
    /// <summary>The value of the key. One that has none yet gets a new one.</summary>
    public static V GetOrCreateValue<K, V>(this IDictionary<K, V> map, K key) where V : new()
    {
        if (!map.TryGetValue(key, out var value)) map.Add(key, value = new());
        return value;
    }
}
