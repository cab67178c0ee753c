namespace KX;

public static class DictionaryExt
{
    /// <summary>The value of the key; a new one is made and added for a key that has none yet.</summary>
    public static V GetOrCreateValue<K, V>(this Dictionary<K, V> map, K key) where K : notnull where V : new()
    {
        if (!map.TryGetValue(key, out var value)) map.Add(key, value = new V());
        return value;
    }
}
